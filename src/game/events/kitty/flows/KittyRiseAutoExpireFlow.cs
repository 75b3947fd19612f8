using Velmora.Game.Economy.Rewards;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Kitty.Screens;

namespace Velmora.Game.Events.Kitty.Flows;

/// <summary>Shows the last of a climb whose time is up, pays the gifts that are left of it, and lets the server close it.</summary>
public sealed class KittyRiseAutoExpireFlow(KittyRiseEventContext context) : KittyRiseFlow(context)
{
    protected override async Task run()
    {
        var paid = payGifts(RewardTypes.KITTY_RISE);
        var playing = screen.showKittyRisePopupWithAnimations();
        save.isEventOverPopupSeen = true;
        _playerPersistenceManager.saveSoon();
        await playing;
        await screen.popup.closed();
        await showGifts(paid);
        await requestStatus();
        await _eventsStatusRequester.requestAsync().patiently();
    }
}
