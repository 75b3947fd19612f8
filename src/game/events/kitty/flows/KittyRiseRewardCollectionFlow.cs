/*
 * Pays what is due, plays back the climb, and then closes the popup by itself, since both of its
 * buttons are off until the flow ends.
 */
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework.Hub;
using Velmora.Game.Events.Kitty.Screens;

namespace Velmora.Game.Events.Kitty.Flows;

/// <summary>Pays the gift of a platform, shows the cat reach it, and presents the gift.</summary>
public sealed class KittyRiseRewardCollectionFlow(KittyRiseEventContext context) : KittyRiseFlow(context)
{
    protected override async Task run()
    {
        (screen.playBtnActive, screen.closeBtnActive) = (false, false);
        try
        {
            var paid = payGifts(RewardTypes.KITTY_RISE);
            await screen.showKittyRisePopupWithAnimations();
            screen.closeKittyRisePopup();
            // The gifts are shown while the popup is still closing, and the flow ends only when
            // both are done.
            await Task.WhenAll(showGifts(paid), screen.popup.closed());
        }
        finally
        {
            (screen.playBtnActive, screen.closeBtnActive) = (true, true);
            // Reached after a failure as well, so the icon comes back in either case.
            EventsHub.find()?.appearEventIcon(GameEventType.KittyRise);
        }
    }
}
