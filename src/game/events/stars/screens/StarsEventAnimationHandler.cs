using Velmora.Game.Account.Progress;
using Velmora.Game.App.Scenes;
using Velmora.Game.Core.Haptics;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework;
using Velmora.Game.Events.Stars.Data;

namespace Velmora.Game.Events.Stars.Screens;

/// <summary>Plays the board after a win: the stars fly in, the player's row climbs, and a box that was reached is won.</summary>
public sealed class StarsEventAnimationHandler(StarsEventContext context)
{
    private const string kBigStarWiggleAnimationTrigger = "wiggle";
    private const string kBigStarWiggleTwiceAnimationTrigger = "wiggleTwice";
    private const float kDelayAfterSwapAnimation = 0.5f;
    private const float kDelayBeforeScrollMovementAnimation = 0.5f;
    private const float kFelayBeforeComplete = 1.5f;

    private readonly StarsEventFlyingStarAnimation _achievementAnimation = new();
    [InjectFromServiceLocator] private readonly IPlayerPersistenceManager _playerPersistenceManager = null!;

    /// <summary>Raised with the data whose first box is due, before that is shown.</summary>
    public event Action<StarsEventData>? onTimeToApplyReward;

    private StarsEventPersistenceData saved => _playerPersistenceManager.player.starsEventData;

    /// <summary>Ends when all has been shown, with the board still open; early where it was closed.</summary>
    public async Task<StarsEventRewardsData> showBoardPopup(StarsEventData data, Func<int> getLeaderboardPosition)
    {
        context.playerItemContext?.substractScore(saved.countUnseenStars(data.score));
        context.disableButttons();
        await (data.hasRewardToApply() ? playWithReward(data) : playWithoutReward(data));
        context.setScrollEnabled(true);
        return new StarsEventRewardsData(data, getLeaderboardPosition);
    }

    private async Task playWithReward(StarsEventData data)
    {
        context.disableLastBoxIcon();
        await context.openBoardPopupWithDelay(exitBtnEnabled: false);
        onTimeToApplyReward?.Invoke(data);
        await climb(data.score, kBigStarWiggleAnimationTrigger);
        context.playerItemContext?.setLastBoxActive(true);
        context.getWonReward()?.playWinAnimation().forget();
        await context.boardPopup.closedOrAfter(kFelayBeforeComplete);
    }

    private async Task playWithoutReward(StarsEventData data)
    {
        await context.openBoardPopupWithDelay(exitBtnEnabled: true);
        await climb(data.score, kBigStarWiggleTwiceAnimationTrigger);
        context.playAnimationOnPlayButton();
    }

    private async Task climb(int score, string bigStarTrigger)
    {
        context.setPrevPlayerPosition();
        context.setScrollEnabled(false);
        await EventStage.popups.getPopup<SceneTransitionScreen>(false).closed();
        await context.boardPopup.closedOrAfter(kDelayBeforeScrollMovementAnimation);
        context.bigStarTrigger = bigStarTrigger;
        await _achievementAnimation.play(saved.countUnseenStars(score), context, vibrate);
        context.playerItemContext?.setScore(score);
        saved.lastScore = score;
        await context.movePlayerToHisPosition();
        await context.boardPopup.closedOrAfter(kDelayAfterSwapAnimation);

        static void vibrate() => HapticEvents.controller?.onBoosterLandedOnDailyLuck();
    }
}
