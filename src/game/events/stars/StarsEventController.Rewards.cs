/*
 * Presents the boxes that the player has earned, one board after another, and then ends or
 * refreshes the event. performRewardFlow repeats playBoard while a reward is left; playBoard shows
 * the board through showEarnedBox, which leads to showGift, and then sets the data without what
 * was paid. The payment isn't made here: StarsEventBoxes makes it when the animation handler
 * raises onTimeToApplyReward.
 */
using Velmora.Game.Content.Localization;
using Velmora.Game.Core.Registry;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Economy.Wallet;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework;
using Velmora.Game.Events.Stars.Data;
using static Velmora.Game.Economy.Rewards.UniversalRewardRewardType;

namespace Velmora.Game.Events.Stars;

/// <summary>The boxes that the player has earned.</summary>
public sealed partial class StarsEventController
{
    private const int MAX_TOP_3_BONUS_POSITION = 3;
    private const int GIFT_SORTING_ORDER = 4;
    private const int WALLET_SORTING_ORDER = 5;

    [InjectFromServiceLocator] private readonly IUniversalRewardPopupController _rewardPopup = null!;
    [InjectFromServiceLocator] private readonly ILocalizationManager _texts = null!;
    [InjectFromServiceLocator] private readonly IStarsEventDataSetter _dataSetter = null!;
    [InjectFromServiceLocator] private readonly IStarsEventExpirationMonitor _expirationMonitor = null!;
    [InjectFromServiceLocator] private readonly StarsEventBoxes _boxes = null!;

    private static UniversalRewardRewardType[] supportedLooks => [REWARD_BOX_PURPLE, REWARD_BOX_RED, REWARD_BOX_BLUE, REWARD_BOX_YELLOW];

    public async Task performRewardFlow()
    {
        // Several boxes wait where the game was closed before it could show one.
        do
            await playBoard();
        while (data.getRewardId() != 0);
        // Expiry is tested first, so it wins over an inactive event. The refresh in the last
        // branch isn't awaited, so the flow ends without it.
        if (data.isEventExpired())
            await performTimesUpFlow();
        else if (data.isAvailable() && !data.isEventActive())
            await endSubEvent();
        else
            reportAndRefresh().forget();
    }

    private async Task playBoard()
    {
        await context.cameToRest();
        context.setAppearAfterWinPopupTrigger();
        context.fillAndRunWinAnimations(data);
        context.addEarnStarsOnAllGoals();
        levelStatus = LevelStatus.NONE;
        await context.holdStill(showEarnedBox);
        context.enablePlayButton();
        // The loop in performRewardFlow relies on this step to take the paid box out; otherwise it
        // would meet the same reward again. The remaining time is read now, since the board has
        // taken a while.
        _dataSetter.setData(_boxes.withoutPaid(data).at(_expirationMonitor.remainingSeconds));
    }

    private async Task showEarnedBox()
    {
        // The position is passed as a function, so it can be read during the animation rather than
        // before it.
        var rewards = await animation.showBoardPopup(data, () => context.currentPosition + 1);
        if (rewards.hasRewardToApply())
        {
            await showGift(rewards);
            context.closeEventBoardPopup();
        }
        else
            context.onAnimationsCompleted();
        // Holds for both branches: the next board or the end of the event waits until this one is
        // gone.
        await context.boardPopup.closed();
    }

    private async Task showGift(StarsEventRewardsData rewards)
    {
        var wallet = _model.getContext<WalletContext>(WalletContext.NAME);
        // One above the gift's order of 4, so that the gift doesn't cover the wallet; the order is
        // restored after the gift. Without a wallet context both steps are skipped.
        wallet?.setFrontSortingOrder(WALLET_SORTING_ORDER);
        if (rewards.hasBonusReward())
            _rewardPopup.setAdditionalReward(rewards.bonusRewardId)
                .setAdditionalRewardText(_texts.getString("esPlaceBonus").Replace("#", $"{rewards.positionInLeaderboard}"));
        context.playWinGiftTrigger();
        // An unsupported look is only logged, and the gift is shown all the same.
        if (!supportedLooks.Contains(rewards.getIconId()))
            Log.error($"Unsupported reward type: {rewards.getIconId()}. Supported types are: {string.Join(", ", supportedLooks)}");
        // The bonus index runs from 0 to 2: position 2 gives 1, position 5 is clamped to 3 and
        // gives 2, and without a bonus it is 0.
        await _rewardPopup.setHeader("starsEventRewardHeader")
            .setRewardType(rewards.getIconId()).setRewardPosition(context.getRewardPosition())
            .setPopupToHide(context.closeEventBoardPopup).setRewardFlyPath().setDefaultSortingOrder(GIFT_SORTING_ORDER)
            .setEventType(IUniversalRewardPopupController.EventsType.StarsEvent)
            .setAdditionalBonusReward(rewards.hasBonusReward()
                ? Math.Clamp(rewards.positionInLeaderboard, 1, MAX_TOP_3_BONUS_POSITION) - 1
                : 0)
            .showAsGift(rewards.rewardId);
        wallet?.restoreDefaultFrontOrder();
    }

    private async Task reportAndRefresh()
    {
        // The report is awaited before new data is requested; the status request at the end is
        // only started.
        await opening.send();
        await _requester.requestAsync().patiently();
        _eventsStatusRequester.requestAsync().forget();
    }
}
