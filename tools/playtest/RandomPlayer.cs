using Velmora.Engine;
using Velmora.Game.Core.Constants;
using Velmora.Game.Match3.Engine;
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

    private readonly LevelController _level;
    private readonly RandomMoves _moves;
    private readonly bool _isHasty;
    private bool _isLost;
    private bool _isWinOver;
    private bool _isOutOfMoves;

    public RandomPlayer(LevelVO description, ulong seed)
    {
        var chance = new Chance(seed);
        _isHasty = chance.happens(0.5);
        _level = new LevelController(new LoneLevel(description), new Chance(chance.next()));
        _moves = new RandomMoves(_level, chance);
        _level.onLevelFailed += () => _isLost = true;
        _level.winFlowEnded += () => _isWinOver = true;
        _level.onShowPopup += popup => _isOutOfMoves |= popup == PopupNames.PRE_FAIL_POPUP;
    }

    /// <summary>The field, for a look at what has gone wrong.</summary>
    public LevelModel model => _level.levelModel;

    public int moves { get; private set; }

    /// <summary>In what way the level is stuck, if it is.</summary>
    public string trouble { get; private set; } = "";

    public Outcome play()
    {
        _level.startLevel();
        var waited = 0;
        while (!_isLost && !_isWinOver && !_isOutOfMoves)
        {
            _level.onFixedStep();
            _level.onFrame(FRAME);
            if (++waited > PATIENCE)
                return getStuck(model.isGameFieldStable() ? "it rests, but takes no move" : "it never comes to rest");
            if (isMyTurn() && move())
                waited = 0;
        }
        if (RestingField.findFault(_level) is { } fault)
            return getStuck("it has ended, but " + fault);
        return _isWinOver ? Outcome.Won : _isLost ? Outcome.Lost : Outcome.OutOfMoves;
    }

    private Outcome getStuck(string how)
    {
        trouble = ": " + how;
        return Outcome.Stuck;
    }

    private bool isMyTurn() => _level.currentStatus == SessionStatus.PLAY && !_level.isWinPending && _level.levelHistory.countOfMoves > 0
        && (_isHasty || _level.commandFlowController.isWaitingUserInput() && model.isGameFieldStable());

    /// <summary>Tries a move and answers whether it was one.</summary>
    private bool move()
    {
        var left = _level.levelHistory.countOfMoves;
        if (!_moves.tryOne())
            return false;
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
}
