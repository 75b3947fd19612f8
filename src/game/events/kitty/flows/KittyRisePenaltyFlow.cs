/*
 * Plays back the fall and waits until the player closes the popup, with the play button off in the
 * meantime.
 */
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Kitty.Screens;

namespace Velmora.Game.Events.Kitty.Flows;

/// <summary>Shows the cat lose her last balloon and fall.</summary>
public sealed class KittyRisePenaltyFlow(KittyRiseEventContext context) : KittyRiseFlow(context)
{
    protected override async Task run()
    {
        screen.playBtnActive = false;
        try
        {
            await screen.showKittyRisePopupWithAnimations();
            await screen.popup.closed();
        }
        finally
        {
            // Restored on failure too, as the context outlives this flow.
            screen.playBtnActive = true;
        }
    }
}
