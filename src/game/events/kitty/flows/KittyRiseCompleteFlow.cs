/*
 * Runs the end of a finished climb: the gift is paid first, then the play-back, the winning face
 * and the gift popup follow one another, and last the climb's status and that of the events are
 * requested. The close button is off for the whole show.
 */
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework.Hub;
using Velmora.Game.Events.Kitty.Screens;

namespace Velmora.Game.Events.Kitty.Flows;

/// <summary>Pays the last gift, shows the cat reach the top, presents the gift, and lets the server close the climb.</summary>
public sealed class KittyRiseCompleteFlow(KittyRiseEventContext context) : KittyRiseFlow(context)
{
    protected override async Task run()
    {
        screen.closeBtnActive = false;
        try
        {
            // The argument is evaluated first, so the gifts are paid before a popup opens.
            await showTheTop(payGifts(RewardTypes.UNKNOWN));
        }
        finally
        {
            // Also runs when the show fails, or the button would stay off for later popups.
            screen.closeBtnActive = true;
            EventsHub.find()?.appearEventIcon(GameEventType.KittyRise);
        }
        await requestStatus();
        await _eventsStatusRequester.requestAsync().patiently();
    }

    private async Task showTheTop(List<int> paid)
    {
        var popup = screen.showKittyRiseDefaultPopup();
        screen.setAppearAfterWinPopupTrigger();
        await screen.showKittyRisePopupWithAnimations();
        save.isEventOverPopupSeen = true;
        // Has to follow the play-back, which opens the popup with another face and would replace
        // this one.
        screen.showKittyRiseCompleteEventPopup();
        await popup.closed();
        await showGifts(paid);
    }
}
