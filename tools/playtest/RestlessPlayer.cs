/*
 * Drives a level frame by frame with random touches, boosters, restarts and exits, and keeps the
 * first broken rule in fault. play starts an attempt, then in each frame picks at most one of
 * answering the offer of moves, starting again or resting, before boosters, touches and one step.
 * Events from the level set the flags and counts that play and the checks read. start clears what
 * belongs to one attempt, while touches, boosters, attempts and ends add up over all of them.
 */
using Velmora.Engine;
using Velmora.Game.Core.Constants;
using Velmora.Game.Match3.Boosters;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Tools.Playtest;

/// <summary>
/// Touches the field anywhere and at any time, with several fingers and with
/// boosters, and leaves or starts again in the middle of anything.
/// All the while it watches what must hold whatever a player does.
/// </summary>
public sealed class RestlessPlayer
{
    private const float FRAME = 1 / 60f;
    /// <summary>
    /// Counted in frames: 3600 of them are a minute of the level's time.
    /// </summary>
    private const int PATIENCE = 60 * 60;

    private static readonly GridPosition[] _ways = [(0, 0), (1, 0), (0, 1), (-1, 0), (0, -1)];
    private static readonly BlockPurpose[] _purposes = [BlockPurpose.FALLING, BlockPurpose.SWITCHING, BlockPurpose.MATCHING];

    private readonly LevelController _level;
    private readonly LoneLevel _surroundings;
    private readonly Chance _chance;
    private readonly int _movesOfLevel;
    /// <summary>
    /// Fetched again by start after each restart, as touches and boosters pick from it.
    /// </summary>
    private Cell[] _cells = [];
    private int _wins;
    private int _losses;

    /// <summary>The booster at work, and how many were spent before it.</summary>
    private (InGameBoosterTypes type, int spent)? _booster;

    private bool _isOver;
    private bool _isOutOfMoves;

    /// <summary>
    /// One seed decides both the player's choices and, through the first number drawn, those of the
    /// level. The order of draws therefore matters when a run is to be repeated.
    /// </summary>
    public RestlessPlayer(LevelVO description, ulong seed)
    {
        _chance = new Chance(seed);
        _movesOfLevel = description.countOfMoves;
        _level = new LevelController(_surroundings = new LoneLevel(description), new Chance(_chance.next()));
        // A win is counted here, but _isOver waits for winFlowEnded. In between, the player goes
        // on touching the field while the win plays out.
        _level.onLevelComplete += _ => (_wins, ends) = (_wins + 1, ends + 1);
        _level.onLevelFailed += () => (_losses, ends) = (_losses + 1, ends + 1);
        _level.onBoosterEnded += onBoosterEnded;
        _level.winFlowEnded += () => _isOver = true;
        _level.onShowPopup += popup => _isOutOfMoves |= popup == PopupNames.PRE_FAIL_POPUP;
    }

    public int touches { get; private set; }

    /// <summary>Boosters that have acted.</summary>
    public int boosters { get; private set; }

    public int attempts { get; private set; }

    /// <summary>Attempts that were won or lost.</summary>
    public int ends { get; private set; }

    /// <summary>What has gone wrong, if anything.</summary>
    public string? fault { get; private set; }

    /// <summary>Plays that many frames, or until something goes wrong.</summary>
    public void play(int frames)
    {
        start();
        // A failed check doesn't throw; the loop sees the fault before its next frame and ends.
        for (var frame = 0; frame < frames && fault == null; frame++)
        {
            if (_isOutOfMoves)
                answerOffer();
            else if (_isOver || _losses > 0 || _chance.happens(0.0007))
                startAgain();
            else if (_chance.happens(0.0005))
                rest();
            if (_chance.happens(0.004))
                useBooster();
            // Another finger comes down only if the one before did, so three touch in 0.2 * 0.2 *
            // 0.2 = 0.8% of frames.
            for (var finger = 0; finger < 3 && _chance.happens(0.2); finger++)
                touch();
            step();
        }
    }

    private void start()
    {
        (_wins, _losses, _isOver, _isOutOfMoves) = (0, 0, false, false);
        _booster = null;
        // The flags are cleared before this call, so whatever the level raises while restarting
        // counts for the new attempt.
        _level.restartLevelHandler();
        attempts++;
        _cells = _level.levelModel.getAllCells();
        check(_level.levelHistory.countOfMoves == _movesOfLevel && _level.levelHistory.currentMoveIndex == -1,
            "moves of the last attempt count");
        check(!_level.didPlayerMakeFirstMove && !_level.isWinPending && _level.currentStatus == SessionStatus.PLAY,
            "the last attempt goes on");
        check(!Array.Exists(_cells, isHeld), "a cell is held from the start");
    }

    private void startAgain()
    {
        if (_chance.happens(0.5))
        {
            // Half the time the level is left first and touched for 120 more frames, two seconds.
            // Neither a win nor a loss may come in that time.
            _level.exitLevel();
            var (wins, losses) = (_wins, _losses);
            for (var frame = 0; frame < 120; frame++)
            {
                touch();
                step();
            }
            check((wins, losses) == (_wins, _losses), "a level that was left goes on");
        }
        start();
    }

    private void answerOffer()
    {
        // Cleared before answering, so that an offer raised by the answer itself isn't lost.
        _isOutOfMoves = false;
        check(_level.levelHistory.countOfMoves == 0, "more moves are offered too early");
        if (_chance.happens(0.5))
            _level.onAddMoves();
        else
            _level.levelLost();
    }

    /// <summary>Holds still until the field does.</summary>
    private void rest()
    {
        // Steps at least once, so a field that is at rest already still gets a frame. It gives up
        // after PATIENCE steps.
        var waited = 0;
        do
            step();
        while (!isAtRest() && ++waited < PATIENCE);
        check(waited < PATIENCE, "the field never comes to rest");
        // Only an attempt that goes on and has moves left must be open to boosters and clicks.
        if (!_isOver && _losses == 0 && _level.levelHistory.countOfMoves > 0)
            check(_level.canUseBooster && !_level.fieldClicklHandler.getClickBlockingState(), "a field at rest stays closed");
    }

    /// <summary>
    /// An attempt that is over counts as rest, which lets rest end without waiting for the level to
    /// take input again.
    /// </summary>
    private bool isAtRest() => _isOver || _losses > 0
        || !_level.isWinPending && _level.currentStatus == SessionStatus.PLAY && _level.commandFlowController.isWaitingUserInput()
            && _level.levelModel.isGameFieldStable();

    private void touch()
    {
        touches++;
        var hint = _level.levelModel.hintCombination;
        // Following the level's hint now and then brings about real matches; random touches alone
        // often do nothing.
        if (hint is { switchCell: { } from, targetCell: { } to } && _chance.happens(0.3))
            _level.cellTouchHandler(from, to.positionInModel - from.positionInModel);
        else if (_cells.Length > 0)
            _level.cellTouchHandler(_chance.pick(_cells), _chance.pick(_ways));
    }

    private void useBooster()
    {
        if (_cells.Length == 0)
            return;
        var (type, cell) = (_chance.pick(Enum.GetValues<InGameBoosterTypes>()), _chance.pick(_cells));
        var mayUse = _level.canUseBooster;
        var spent = _surroundings.spentBoosters;
        // Noted before the booster is activated, so that onBoosterEnded finds it even when called
        // from within activateBooster.
        if (mayUse)
            _booster = (type, spent);
        // The range starts at 1 to leave out (0, 0), so the second position is always a
        // neighbour's and not the cell's own.
        _level.activateBooster(type, cell, cell.getCellByPosition(cell.positionInModel + _ways[_chance.range(1, _ways.Length)]));
        check(mayUse || _surroundings.spentBoosters == spent, "a booster is spent on a level that takes none");
    }

    private void onBoosterEnded()
    {
        // Ends are ignored when no booster is noted. Clearing the note below keeps a second end
        // from counting the same booster twice.
        if (_booster is not var (type, before))
            return;
        _booster = null;
        var spent = _surroundings.spentBoosters - before;
        boosters += spent;
        // A hammer or glove may end without being spent; any other type must cost exactly one.
        check(spent == 1 || spent == 0 && type is InGameBoosterTypes.HAMMER or InGameBoosterTypes.GLOVE,
            $"{spent} were spent for one {type}");
        check(_level.fieldClicklHandler.getClickBlockingState() || _level.currentStatus == SessionStatus.PLAY,
            "a booster has opened a level that is over");
    }

    private void step()
    {
        _level.onFixedStep();
        _level.onFrame(FRAME);
        check(_level.levelHistory.countOfMoves >= 0, "more moves were made than there are");
        // boosters grows only in onBoosterEnded, so a booster spent without its end being told by
        // the close of the step shows up here as a difference.
        check(boosters == _surroundings.spentBoosters, "a booster was spent that nobody used");
        check(_wins + _losses <= 1, $"{_wins} wins and {_losses} losses in one attempt");
    }

    /// <summary>
    /// Keeps the first fault and drops later ones, which may only follow from it.
    /// </summary>
    private void check(bool holds, string otherwise) => fault ??= holds ? null : otherwise;

    private static bool isHeld(Cell cell) => cell.isSwitched || Array.Exists(_purposes, purpose => cell.getBlockStatus(purpose));
}
