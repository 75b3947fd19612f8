using Velmora.Engine;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Fill.Fall;
using Velmora.Game.Match3.Matching.Hints;
using Velmora.Game.Match3.Model;

namespace Velmora.Tools.Playtest;

/// <summary>
/// Plays a level to its end without a plan, with a liking for bonuses and for pairs of them. Every other player doesn't wait
/// for the field to come to rest.
/// </summary>
public sealed class RandomPlayer
{
    private const float FRAME = 1 / 60f;
    private const int PATIENCE = 60 * 60;

    private static readonly GridPosition _tap = (0, 0);
    private static readonly GridPosition[] _ways = [(1, 0), (0, 1), (-1, 0), (0, -1)];

    private readonly LevelController _level;
    private readonly Chance _chance;
    private readonly bool _isHasty;
    private bool _isLost;
    private bool _isWinOver;
    private bool _isOutOfMoves;

    public RandomPlayer(LevelVO description, ulong seed)
    {
        _chance = new Chance(seed);
        _isHasty = _chance.happens(0.5);
        _level = new LevelController(new LoneLevel(description), new Chance(_chance.next()));
        _level.onLevelFailed += () => _isLost = true;
        _level.winFlowEnded += () => _isWinOver = true;
        _level.onShowPopup += popup => _isOutOfMoves |= popup == "PreFailPopup";
    }

    /// <summary>The field, for a look at what has gone wrong.</summary>
    public LevelModel model => _level.levelModel;

    public int moves { get; private set; }

    public Outcome play()
    {
        _level.startLevel();
        var waited = 0;
        while (!_isLost && !_isWinOver && !_isOutOfMoves)
        {
            _level.onFixedStep();
            _level.onFrame(FRAME);
            if (++waited > PATIENCE)
                return Outcome.Stuck;
            if (isMyTurn() && move())
                waited = 0;
        }
        if (!isFull())
            return Outcome.Stuck;
        return _isWinOver ? Outcome.Won : _isLost ? Outcome.Lost : Outcome.OutOfMoves;
    }

    private bool isMyTurn() => _level.currentStatus == SessionStatus.PLAY && !_level.isWinPending && _level.levelHistory.countOfMoves > 0
        && (_isHasty || _level.commandFlowController.isWaitingUserInput() && model.isGameFieldStable());

    /// <summary>Tries a move and answers whether it was one.</summary>
    private bool move()
    {
        var left = _level.levelHistory.countOfMoves;
        var (cell, partner) = chooseMove();
        if (cell == null)
            return false;
        var way = partner == null ? _tap : partner.positionInModel - cell.positionInModel;
        _level.cellTouchHandler(cell, way);
        if (partner == null)
            _level.cellTouchHandler(cell, way);
        for (var frame = 0; frame < 20 && _level.levelHistory.countOfMoves == left; frame++)
        {
            _level.onFixedStep();
            _level.onFrame(FRAME);
        }
        if (_level.levelHistory.countOfMoves == left)
            return false;
        moves++;
        return true;
    }

    private (Cell? cell, Cell? partner) chooseMove()
    {
        var bonuses = Array.FindAll(model.getAllCells(), cell => cell.hasBonus() && !cell.hasEntityModifier());
        if (bonuses.Length > 0 && _chance.happens(0.5))
        {
            var pairs = bonuses.SelectMany(cell => _ways.Select(way => (cell, partner: model.getCell(cell.positionInModel + way)))
                .Where(pair => bonuses.Contains(pair.partner))).ToArray();
            if (pairs.Length > 0 && _chance.happens(0.8))
                return _chance.pick(pairs);
            var bonus = _chance.pick(bonuses);
            return (bonus, _chance.happens(0.4) ? null : model.getCell(bonus.positionInModel + _chance.pick(_ways)));
        }
        var matches = _level.commandRunner.getCommand<SearchMatchesCommand>(CommandTypes.SEARCH_MATCHES)!.findAllPossibleCombinations();
        if (matches.Count == 0)
            return bonuses.Length > 0 ? (_chance.pick(bonuses), null) : default;
        var match = _chance.pick(matches);
        return (model.getCell(match.getSwitchPosition()), model.getCell(match.getSwitchDestinationPosition()));
    }

    /// <summary>Whether nothing is held, marked or missing: no piece can move on and none can come in.</summary>
    private bool isFull()
    {
        if (!model.fieldAnalyst.checkGameFieldIsReadyToFill(model) || Array.Exists(model.getAllCells(), cell => cell.entity?.entityType == EntityTypes.NONE))
            return false;
        var fall = new PFallDownCalculatorComponent();
        fall.initialize(_level);
        return fall.executeFallCalculation(false).entityFallPositionData.Count == 0;
    }
}
