using Velmora.Game.Match3.Boosters;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Engine;

/// <summary>The way of a booster from the player's hand to its command. It takes no move, and is spent only when it has acted.</summary>
public sealed partial class LevelController
{
    /// <summary>From its first appearance over the field to the end of its command.</summary>
    private bool _isBoosterShown;

    private bool _isBoosterCommandRunning;

    /// <summary>A booster has acted, and was spent.</summary>
    public event Action<InGameBoosterTypes>? checkInGameBoosterTutorialStep;

    /// <summary>The command of a booster has ended, whatever came of it.</summary>
    public event Action? onBoosterEnded;

    /// <summary>Whether the player may pick up a booster.</summary>
    public bool canUseBooster => isOpenForMoves && !_isBoosterShown;

    public bool isBoosterRunning => _isBoosterShown;

    private bool isOpenForMoves =>
        isFullyGenerated && currentStatus == SessionStatus.PLAY && !isWinPending && levelHistory.countOfMoves > 0;

    /// <summary>Keeps hands and hints off the field while a booster is on its way there.</summary>
    public void prepareForBooster()
    {
        _isBoosterShown = true;
        commandFlowController.hideHintsOnField();
        hintManager.setHintEnabled(false);
        fieldClicklHandler.changeClickBlockingState(true);
    }

    /// <summary>Uses a booster on a cell, or on two. A level that is decided takes none.</summary>
    public void activateBooster(InGameBoosterTypes type, Cell cellFrom, Cell? cellTo)
    {
        if (_isBoosterCommandRunning || cellFrom.levelModel != levelModel)
            return;
        if (!isOpenForMoves)
        {
            hintManager.setHintEnabled(true);
            endBooster();
            return;
        }
        prepareForBooster();
        _isBoosterCommandRunning = true;
        commandFlowController.inGameBoosterUsing();
        if (type == InGameBoosterTypes.GLOVE)
            commandRunner.runCommand(CommandKinds.USE_GLOVE, new SwitchPair(cellFrom, cellTo), onInGameBoosterCommandEnded);
        else
            commandRunner.runCommand(findStrike(type), cellFrom, onInGameBoosterCommandEnded);
    }

    /// <summary>Counts the price of boosters among what the level has cost the player.</summary>
    public void onInGameBoosterBought(InGameBoosterTypes type, int price) => howFillTheFieldDecisionMaker.onInGameBoosterBought(price);

    private static CommandKind<Cell, InGameBoosterCommandReturnValue> findStrike(InGameBoosterTypes type) => type switch
    {
        InGameBoosterTypes.HAMMER => CommandKinds.USE_HAMMER,
        InGameBoosterTypes.TRAIN => CommandKinds.USE_TRAIN,
        _ => CommandKinds.USE_FIREWORK,
    };

    private void onInGameBoosterCommandEnded(InGameBoosterCommandReturnValue used)
    {
        commandFlowController.onInGameBoosterUsed();
        if (used.isSucess)
        {
            checkPlayersFirstMove();
            surroundings.spendBooster(used.boosterType);
            surroundings.onPlayed();
            checkInGameBoosterTutorialStep?.Invoke(used.boosterType);
        }
        endBooster();
    }

    private void endBooster()
    {
        _isBoosterShown = _isBoosterCommandRunning = false;
        // A level that the booster has won stays closed.
        if (isOpenForMoves)
            fieldClicklHandler.changeClickBlockingState(false);
        onBoosterEnded?.Invoke();
    }

    private void forgetBooster()
    {
        if (_isBoosterShown)
            hintManager.setHintEnabled(true);
        _isBoosterShown = _isBoosterCommandRunning = false;
    }
}
