using Velmora.Game.Match3.Boosters;

namespace Velmora.Game.Match3.Engine;

/// <summary>The short cuts that testers take through a level.</summary>
public sealed partial class LevelController
{
    private bool isPlayed => isFullyGenerated && currentStatus == SessionStatus.PLAY && !isWinPending;

    public void setSingleTurn_TEST_ONLY()
    {
        if (isPlayed)
            showMovesLeft(1);
    }

    public void win_TEST_ONLY() => win_with_moves_left_TEST_ONLY(0);

    /// <summary>Ends a booster as its command would, with the result that the command would have.</summary>
    public void onHammerCommandCompleted_TEST_ONLY(object returnValue) =>
        onInGameBoosterCommandEnded((InGameBoosterCommandReturnValue)returnValue);

    public void win_with_moves_left_TEST_ONLY(int count)
    {
        if (!isPlayed)
            return;
        showMovesLeft(count);
        onLevelTargetsComplete();
    }

    private void showMovesLeft(int count)
    {
        levelHistory.setMovesCount(count);
        updateMovesUI?.Invoke(count);
    }
}
