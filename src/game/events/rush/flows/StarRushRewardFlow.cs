/*
 * Plays the winning end of a race: the leaderboard for a short while, then the claim, then the
 * gift popup. It relies on the inherited complete to claim the race and refresh the status.
 */
using Velmora.Game.Core.Registry;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework;
using Velmora.Game.Events.Framework.Hub;
using Velmora.Game.Events.Rush.Screens;

namespace Velmora.Game.Events.Rush.Flows;

/// <summary>Shows the player at the head of the race, claims it, and presents the prize.</summary>
public sealed class StarRushRewardFlow : StarRushFlow
{
    private const float WinAnimationTime = 3;

    [InjectFromServiceLocator] private readonly IStarRushDataHolder _dataHolder = null!;
    [InjectFromServiceLocator] private readonly IUniversalRewardPopupController _rewardPopup = null!;

    protected override async Task run()
    {
        // Kept before the claim, because the holder's data may change once the race is closed.
        var rewardId = _dataHolder.getData().rewardIdToApply;
        var end = World.current.clock.time + WinAnimationTime;
        // Closing the popup ends the wait early; otherwise it ends after three seconds on the
        // world's clock.
        await screen.showPopupWithState(StarRushPopupState.LEADERBOARD).closedOr(() => World.current.clock.time >= end);
        screen.hidePopup();
        // The prize is shown only when the reply confirms the claim.
        if ((await complete().patiently(StarRushData.Empty)).complete)
            await _rewardPopup.setHeader("rushReward").setEventType(IUniversalRewardPopupController.EventsType.StarRush)
                .setRewardType(UniversalRewardRewardType.REWARD_BOX_RED).showAsGift(rewardId);
        screen.showCloseButton();
        EventsHub.find()?.appearEventIcon(GameEventType.StarRush);
    }
}
