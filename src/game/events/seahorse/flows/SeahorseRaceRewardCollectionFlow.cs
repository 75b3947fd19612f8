/*
 * Swims the player's seahorse home, waits for a tap on the prize, pays it, presents it and
 * completes the race. Every step uses the race as it stood at the start, even if the held state
 * changes meanwhile.
 */
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework.Hub;
using Velmora.Game.Events.Seahorse.Data;

namespace Velmora.Game.Events.Seahorse.Flows;

/// <summary>Lets the player's seahorse reach the flag, pays and presents the prize, and ends the race.</summary>
public sealed class SeahorseRaceRewardCollectionFlow : SeahorseRaceFlow
{
    [InjectFromServiceLocator] private readonly ISeahorseRewardApplier _rewardApplier = null!;

    protected override async Task run(SeahorseData race)
    {
        _popupController.setCloseButtonActive(false);
        _popupController.showRewardPopupAnimation();
        await _popupController.showLeaderboardPopupStateWithMoveAnimation(race);
        await _popupController.playClaimPulseAnimation(race.receivedRewardPlace);
        // Paid before it is presented, so the payment does not depend on the player finishing the
        // presentation.
        _rewardApplier.applyReward(race.rewardToApply, race.id);
        await _popupController.showRewardPopupState(race.receivedRewardPlace);
        EventsHub.find()?.appearEventIcon(GameEventType.Seahorse);
        // Waited for here, unlike in the expiry and all-prizes flows, which let the completion run
        // on.
        await complete(race).patiently();
    }
}
