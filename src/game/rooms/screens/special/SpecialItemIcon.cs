using Velmora.Game.App.Session;
using Velmora.Game.Rooms.Scene.Data;

namespace Velmora.Game.Rooms.Screens.Special;

/// <summary>Shows the keepsake on offer, each time it is switched on.</summary>
public sealed class SpecialItemIcon : Component
{
    protected override void onEnabled()
    {
        if (GameSession.findService<ISpecialItemDataProvider>() is { } item)
            get<Image>()!.sprite = item.getSprite();
    }
}
