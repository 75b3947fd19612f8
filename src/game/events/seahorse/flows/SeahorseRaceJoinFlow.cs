/*
 * Refreshes the race, shows the intro and waits for the player to start or close. Each start runs
 * join, which reports through its result and _isTooLate whether the loop goes on. The outcome is
 * then saved, and the flow ends with the track, a notice that it is too late, or a fresh events
 * status.
 */
using Velmora.Game.Account.Progress;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework;
using Velmora.Game.Events.Framework.Selection;
using Velmora.Game.Events.Framework.Status;
using Velmora.Game.Events.Seahorse.Data;
using Velmora.Game.Events.Seahorse.Screens;

namespace Velmora.Game.Events.Seahorse.Flows;

/// <summary>Says how the race works, and joins it when the player starts. Who closes the popup can join later, by the icon.</summary>
public sealed class SeahorseRaceJoinFlow : SeahorseRaceFlow
{
    [InjectFromServiceLocator] private readonly ISeahorseDataRequester _requester = null!;
    [InjectFromServiceLocator] private readonly IEventsStatusRequester _eventsStatusRequester = null!;
    [InjectFromServiceLocator] private readonly IEventsDataHolder _eventsDataHolder = null!;
    [InjectFromServiceLocator] private readonly IPlayerPersistenceManager _progress = null!;

    private bool _wantsToJoin;
    private bool _isTooLate;

    protected override async Task run(SeahorseData race)
    {
        // Taken before any request, so that the lateness check and the saved refusal concern the
        // race that was offered.
        var invitation = _eventsDataHolder.getEventData(GameEventType.Seahorse);
        await _requester.requestAsync(GetSeahorseEventCommand.ActionType.Status).patiently();
        _popupController.setCloseButtonActive(true);
        _popupController.showIntroPopupState(_dataHolder.getData(), () => _wantsToJoin = true);
        var hasJoined = false;
        // closedOr yields true for a press on start and false once the popup is closed.
        while (!hasJoined && !_isTooLate && await popup.closedOr(() => _wantsToJoin))
            hasJoined = await join(invitation);
        // Leaving race 57 stores 57, which stops further automatic invitations to 57 but not to
        // 58. A late or failed join is stored in the same way.
        _progress.player.seahorseData.declinedEvent = hasJoined ? 0 : invitation.id;
        _progress.saveSoon();
        if (_isTooLate)
        {
            EventStage.popups.hideIfOpen<SeahorseRacePopup>();
            LateInvitation.tell();
        }
        else if (!hasJoined)
            _eventsStatusRequester.requestAsync().forget();
        else if (popup is { IsActiveOnScene: true, isHidingNow: false })
            await _popupController.showLeaderboardPopupState(_dataHolder.getData()).closed();
    }

    /// <summary>After a failure the player can try again, or leave.</summary>
    private async Task<bool> join(EventData invitation)
    {
        _popupController.setCloseButtonActive(false);
        var race = await _requester.requestAsync(GetSeahorseEventCommand.ActionType.Join).patiently(SeahorseData.Empty);
        // A refusal, an error and the fallback all give the empty state, whose leaderboard has no
        // racers.
        var hasJoined = race.leaderboard is [_, ..];
        // Asked after a successful join too, but success overrules the answer.
        _isTooLate = await _eventsStatusRequester.isTooLate(invitation) && !hasJoined;
        _popupController.setCloseButtonActive(true);
        // Cleared so that the loop waits for a new press instead of trying again at once.
        _wantsToJoin = false;
        return hasJoined;
    }
}
