using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Kitty.Screens;

namespace Velmora.Game.Events.Kitty.Flows;

/// <summary>Joins the climb, explains it and shows it. Who closes the first page has joined all the same.</summary>
public sealed class KittyRiseIntroFlow(KittyRiseEventContext context) : KittyRiseFlow(context)
{
    protected override async Task run()
    {
        await requestStatus();
        await _eventsStatusRequester.requestAsync().patiently();
        if (!data.available)
            return;
        if (await explain())
            await screen.showKittyRisePopupWithAnimations();
        await screen.popup.closed();
        save.introShown(data.id);
    }
}
