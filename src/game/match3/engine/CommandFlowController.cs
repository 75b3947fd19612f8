/*
 * Drives a level step by step through nextStep and takes the player's swaps and taps between the
 * steps. An accepted swap, a booster or a successful reshuffle clears _isWaitingUserInput, which
 * makes the following steps run the command loop until the field is stable. Then the end of the
 * turn is handled once: targets and moves are checked, listeners are told, elements spread, and a
 * search for moves may lead to a reshuffle or to the fail events. The win flow swaps in its own
 * loop and never goes back to waiting until exitWinState is called.
 */
using Velmora.Game.Match3.Bonus;
using Velmora.Game.Match3.Matching.Hints;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Engine;

/// <summary>
/// The turn loop. While the field is in motion its steps resolve it; when it has come to rest the turn ends and the loop
/// waits for the player. One loop serves all levels of a game.
/// </summary>
public sealed class CommandFlowController(ILevelController levelController) : ICommandFlowController
{
    private static readonly CommandKind<Nothing, Nothing>[] commandLoop =
        [CommandKinds.P_CONVERT_AND_EXPLODE, CommandKinds.ADD_BOTTLE_BONUSES, CommandKinds.ADD_BOTTLE_BONUSES_V2, CommandKinds.P_FALL_DOWN];

    private static readonly CommandKind<Nothing, Nothing>[] winCommandLoop = [CommandKinds.P_CONVERT_AND_EXPLODE, CommandKinds.P_FALL_DOWN];

    private bool _isWorking;

    /// <summary>The field rests and the player may move.</summary>
    private bool _isWaitingUserInput = true;

    private bool _isUseWinCommandLoop;

    /// <summary>The end of the present turn has been dealt with.</summary>
    private bool _isBecameStable = true;

    /// <summary>
    /// Makes the next end of turn a lesser one: no onTurnEnded and no spreading, only the search
    /// for moves.
    /// </summary>
    private bool _afterInGameBooster;
    /// <summary>
    /// Keeps wallpaper and oil from spreading when the field settles after a reshuffle, as the
    /// player has made no move in between.
    /// </summary>
    private bool _afterReshuffle;

    /// <summary>Swaps that are still moving; each will spend a move when it has ended.</summary>
    private int _swapsUnderWay;

    private float _stepTime;

    /// <summary>Time of rest since the last hint, counted in steps.</summary>
    private float _showHintTimer;

    /// <summary>
    /// Called before the swap is run, so listeners also hear of swaps that are then not accepted.
    /// </summary>
    private Action<Cell, Cell?>? _onSwitchEntities;

    public event Action? noMovesLeft;
    public event Action? flowStopOnFail;
    public event Action? flowStopOnWin;
    public event Action? onShuffleComplete;
    public event Action? onCalculatedGameFieldStability;
    public event Action? onTurnEnded;

    public IHintManager hintManager => levelController.hintManager;

    public int nextBonusTypeIndex { get; set; }

    public int stepCounter { get; private set; }

    private LevelModel levelModel => levelController.levelModel;

    private CommandRunner commands => levelController.commandRunner;

    private bool isPlaying => levelController.currentStatus == SessionStatus.PLAY && !levelController.isWinPending;

    public void start()
    {
        _isWorking = true;
        // What the level before has left unfinished doesn't concern this one.
        _afterInGameBooster = false;
        _afterReshuffle = false;
        _swapsUnderWay = 0;
        _showHintTimer = 0;
    }

    /// <summary>
    /// Only the flag changes; nextStep doesn't look at it, so whoever drives the steps has to ask
    /// isWorking.
    /// </summary>
    public void stop() => _isWorking = false;

    public bool isWorking() => _isWorking;

    public void setStepTime(float stepTime) => _stepTime = stepTime;

    public float getStepTime() => _stepTime;

    public bool isWaitingUserInput() => _isWaitingUserInput;

    public bool isWinCommandLoopNow() => _isUseWinCommandLoop;

    /// <summary>
    /// The answer is read as soon as runCommand returns, so a search that called back later would
    /// count as no move.
    /// </summary>
    public bool searchMatchesCommandTest()
    {
        var hasMove = false;
        commands.runCommand(CommandKinds.SEARCH_MATCHES, result => hasMove = result);
        return hasMove;
    }

    public void startWinFlow()
    {
        _isWaitingUserInput = false;
        _isUseWinCommandLoop = true;
    }

    public void exitWinState() => _isUseWinCommandLoop = false;

    public void assignOnSwitchEntities(Action<Cell, Cell?> onSwithcEntities) => _onSwitchEntities += onSwithcEntities;

    public void unassignOnSwitchEntities(Action<Cell, Cell?> onSwithcEntities) => _onSwitchEntities -= onSwithcEntities;

    public void needToStartAlgorithm() => commands.runCommand(CommandKinds.P_PROCESS_ALGORITHM);

    public void nextStep()
    {
        if (!_isWaitingUserInput)
        {
            _isBecameStable = false;
            if (_isUseWinCommandLoop)
                runWinStep();
            else
                run(commandLoop);
        }
        // Checked after the commands of this step, so a field that settles in it ends its turn in
        // the same step.
        if (levelModel.isGameFieldStable() && !_isUseWinCommandLoop)
        {
            _isWaitingUserInput = true;
            checkEndOfTurn();
        }
        checkStability();
        onCalculatedGameFieldStability?.Invoke();
        if (levelController.levelHistory.countOfMoves >= 1 && isPlaying)
            tryToShowHint();
        stepCounter++;
    }

    public void switchEntities(Cell selectedCell, Cell? destinationCell)
    {
        if (isSwitchRefused(selectedCell, destinationCell))
            return;
        hideHintsOnField();
        _onSwitchEntities?.Invoke(selectedCell, destinationCell);
        List<Cell> cells = destinationCell == null ? [selectedCell] : [selectedCell, destinationCell];
        // Counted before the run, because the command may answer at once.
        _swapsUnderWay++;
        commands.runCommand(CommandKinds.P_SWITCH_ENTITIES, cells, isAccepted =>
        {
            // Comes before the check of the answer, so that a swap that was no move frees its
            // place again.
            _swapsUnderWay--;
            if (!isAccepted)
                return;
            commands.runCommand(CommandKinds.P_BONUS_ACTIVATION, cells);
            levelController.levelHistory.nextMoveStarted();
            levelController.surroundings.onPlayed();
            _isWaitingUserInput = false;
        });
    }

    public void activateBonus(Cell cell)
    {
        if (cell.hasBonus())
            switchEntities(cell, null);
    }

    /// <summary>
    /// Goes round switchEntities, so no move is spent and none of its refusals apply.
    /// </summary>
    public void activateBonusByInGameBooster(Cell cell)
    {
        new BonusActivator(levelController).activateBonusByBonus(cell);
        checkStability();
    }

    public void inGameBoosterUsing()
    {
        _afterInGameBooster = true;
        _isWaitingUserInput = false;
    }

    public void onInGameBoosterUsed()
    {
        hintManager.setHintEnabled(true);
        _isWaitingUserInput = false;
    }

    public void hideHintsOnField()
    {
        var pairs = levelController.levelHistory.switchHistory.getSwitchPairs();
        hintManager.hideHint(pairs.Count > 0 ? pairs[^1] : default);
    }

    public void checkForMoves() => commands.runCommand(CommandKinds.SEARCH_MATCHES, reshuffleWithoutMove);

    /// <summary>
    /// Anything but a boxed true, null included, counts as having no move.
    /// </summary>
    public void onSearchMatchesCommandComplete(object? obj) => reshuffleWithoutMove(obj is true);

    private void reshuffleWithoutMove(bool hasMove)
    {
        // Without moves there is nothing to reshuffle for; the offer to go on stands already.
        if (hasMove || levelController.levelHistory.countOfMoves < 1)
            return;
        commands.runCommand(CommandKinds.SHUFFLE_ENTITIES, onShuffled);
    }

    private void onShuffled(bool hasMove)
    {
        onShuffleComplete?.Invoke();
        _afterReshuffle = true;
        if (hasMove)
        {
            // The loop must run again to resolve what the shuffle has laid out; the end of that
            // turn searches for moves anew.
            _isWaitingUserInput = false;
            return;
        }
        _isWorking = false;
        noMovesLeft?.Invoke();
        flowStopOnFail?.Invoke();
    }

    private void run(CommandKind<Nothing, Nothing>[] kinds)
    {
        foreach (var kind in kinds)
            commands.runCommand(kind);
    }

    private void runWinStep()
    {
        // The sequence is run once in every step and answers each time whether it is over. Only a
        // true answer stops the flow, and the loop below still runs in that step.
        commands.runCommand(CommandKinds.WIN_ANIMATION_COMMAND, hasEnded =>
        {
            if (!hasEnded)
                return;
            _isWorking = false;
            flowStopOnWin?.Invoke();
        });
        run(winCommandLoop);
    }

    private void checkStability() => commands.runCommand(CommandKinds.P_CHECK_GAMEFIELD_STABLE_AND_FILLED);

    private void checkEndOfTurn()
    {
        // The field is stable in every step of rest, but only the first one after motion ends the
        // turn. Without this, each resting step would spread oil and search for moves.
        if (_isBecameStable)
            return;
        _isBecameStable = true;
        // A goal can be reached without a hit, as when a carpet spreads; that must not go unseen on the last move.
        levelModel.checkLevelTargetsComplete();
        if (levelController.levelHistory.countOfMoves <= 0)
            levelController.movesEnded();
        else
            levelController.tryToShowComboMessage();
        endOfTurn();
    }

    private void endOfTurn()
    {
        if (_afterInGameBooster)
        {
            _afterInGameBooster = false;
            if (isPlaying)
                checkForMoves();
            return;
        }
        onTurnEnded?.Invoke();
        // Asked only now, because the level may have ended with the last move or in a listener of
        // onTurnEnded.
        if (!isPlaying)
            return;
        if (_afterReshuffle)
        {
            _afterReshuffle = false;
        }
        else
        {
            commands.runCommand(CommandKinds.P_ADD_WALLPAPER);
            commands.runCommand(CommandKinds.P_ADD_OIL);
        }
        checkForMoves();
    }

    private void tryToShowHint()
    {
        if (!_isWaitingUserInput || !levelController.isFullyGenerated || !levelModel.isGameFieldStable())
        {
            _showHintTimer = 0;
            return;
        }
        // Grows only over unbroken rest: with steps of 0.02 seconds, 50 of them add 1 second, and
        // any step in motion starts again from zero.
        _showHintTimer += _stepTime;
        if (_showHintTimer <= ShowHintsCommand.HINT_DELAY)
            return;
        _showHintTimer = 0;
        commands.runCommand(CommandKinds.SEARCH_MATCHES);
        commands.runCommand(CommandKinds.SHOW_HINTS_COMMAND);
    }

    /// <summary>
    /// Each swap under way has a claim on a move: with 3 moves left a third swap is taken while 2
    /// are moving, and a fourth is refused while 3 are. With no moves left, 0 &lt;= 0 refuses too.
    /// On the last move any cell that is still switched refuses the swap as well.
    /// </summary>
    private bool isSwitchRefused(Cell selectedCell, Cell? destinationCell) =>
        levelController.isWinPending
        || levelController.levelHistory.countOfMoves <= _swapsUnderWay
        || selectedCell.hasBonus() && selectedCell.entity!.behaveComponent.isBonusActivated
        || isBlocked(selectedCell) || destinationCell != null && isBlocked(destinationCell)
        || levelController.levelHistory.countOfMoves <= 1 && Array.Exists(levelModel.getAllCells(), cell => cell.isSwitched);

    private static bool isBlocked(Cell cell) => cell.getBlockStatus(BlockPurpose.SWITCHING);
}
