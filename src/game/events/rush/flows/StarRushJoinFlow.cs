/*
 * Leads the player from the intro to a joined race. The flow waits in begins for the popup's
 * button or its closing, then sends the join, and repeats this while the join fails and the
 * invitation still holds.
 */
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework.Selection;
using Velmora.Game.Events.Framework.Status;
using Velmora.Game.Events.Rush.Screens;

namespace Velmora.Game.Events.Rush.Flows;

/// <summary>Says how the race works, and joins it when the player begins. Who closes the popup can join later, by the icon.</summary>
public sealed class StarRushJoinFlow : StarRushFlow
{
    [InjectFromServiceLocator] private readonly IEventsDataHolder _eventsDataHolder = null!;

    protected override async Task run()
    {
        // Taken before the status request, so isTooLate judges the invitation the flow started
        // with.
        var invitation = _eventsDataHolder.getEventData(GameEventType.StarRush);
        await _requester.requestStatusAsync().patiently();
        var popup = screen.showPopupWithState(StarRushPopupState.INTRO1);
        var hasJoined = false;
        while (!hasJoined && await begins(popup))
        {
            // After a successful join, continue ends the loop, since its condition is checked
            // again. After a failed one it waits for another press.
            hasJoined = (await _requester.requestJoinAsync().patiently(StarRushData.Empty)).joined;
            if (hasJoined || !await _eventsStatusRequester.isTooLate(invitation))
                continue;
            screen.hidePopup();
            LateInvitation.tell();
            return;
        }
        _eventsStatusRequester.requestAsync().forget();
        // The player may have closed the popup while the join was under way, and it must not be
        // opened again then.
        if (hasJoined && popup is { IsActiveOnScene: true, isHidingNow: false })
            screen.showPopupWithState(StarRushPopupState.LEADERBOARD);
    }

    private async Task<bool> begins(StarRushPopup? popup)
    {
        var hasBegun = false;
        screen.onBegin += onBegin;
        await popup.closedOr(() => hasBegun);
        screen.onBegin -= onBegin;
        return hasBegun;

        void onBegin() => hasBegun = true;
    }
}
