using Velmora.Engine;
using Velmora.Game.Level.Scene;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Matching;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets.Win;

namespace Velmora.Tools.Life;

/// <summary>
/// Counts what the field of a won level owes the player: a payment for each bonus that waits on it, for each move that is left and for
/// each bonus that luck adds to them, and a crystal for each that a bonus level collects. It asks the game for none of these sums.
/// </summary>
public sealed class WonField
{
    private readonly HashSet<Entity> _bonuses = [];
    private LevelModel? _field;
    private LevelController _level = null!;
    private List<Cell> _openCells = [];
    private int _paidAhead;
    private int _goneOff;
    private bool _isWon;

    /// <summary>How many bonuses the player must have been paid for.</summary>
    public int bonuses { get; private set; }

    /// <summary>How many crystals a bonus level has collected.</summary>
    public int crystals { get; private set; }

    private IEnumerable<Entity> waiting =>
        _bonuses.Where(static bonus => bonus.isBonus() && bonus.cell?.entity == bonus && !bonus.behaveComponent.isBonusActivated);

    private int movesLeft => Math.Max(0, _level.levelHistory.countOfMoves);

    /// <summary>A skip pays at once for all that it cuts off.</summary>
    private bool isSkipped =>
        _level.isUnderWay && _level.commandRunner.getCommand<WinAnimationCommand>() is { isRunning: false } fireworks
        && fireworks.currentState is not (WinFlowState.ReadyToStart or WinFlowState.WinflowEnded);

    /// <summary>Called in every frame, and whenever something is paid: the win pays for the field as it is at that moment.</summary>
    public void look(World world)
    {
        if (world.find<GameManager>()?.levelController is not { isFullyGenerated: true } level)
            return;
        if (level.levelModel != _field)
            open(level);
        foreach (var cell in _openCells)
            if (_isWon && cell.hasBonus())
                _bonuses.Add(cell.entity!);
        if (level.isWinPending && !_isWon)
            noteWin();
        if (_isWon)
            bonuses = Math.Max(bonuses, Math.Max(_paidAhead, _goneOff + (isSkipped ? waiting.Count() + movesLeft : 0)));
    }

    private void open(LevelController level)
    {
        (_level, _field, _isWon) = (level, level.levelModel, false);
        (bonuses, crystals, _paidAhead, _goneOff) = (0, 0, 0, 0);
        // What lies behind a trellis takes no part in the win.
        _openCells = [.. _field.getAllCells().Where(static cell => !cell.isHidden())];
        _bonuses.Clear();
        level.commandRunner.getCommand<PConvertAndExplodeCommand>().bonusBehaviourRunner.onActivateBonus += _ => _goneOff += _isWon ? 1 : 0;
        if (_field.isBonusLevel)
            _field.onTargetCollect += (_, _, _) => crystals++;
    }

    private void noteWin()
    {
        _isWon = true;
        foreach (var cell in _openCells)
            if (cell.hasBonus())
                _bonuses.Add(cell.entity!);
        _paidAhead = waiting.Count() + movesLeft;
    }
}
