using Velmora.Game.Rooms.Scene.Ui;

namespace Velmora.Game.Rooms.Scene.Items;

/// <summary>Gets the room ready for the player to change its furniture.</summary>
public sealed class RoomVariativeItemsHandler : Component
{
    public void setEnabled() => RoomPrefab.find()?.setupCollidersForVariativeSprites();

    public RoomItemIcon_ItemHaveVariants[] getVariativeIconsData() => [.. World.current.findAll<RoomItemIcon_ItemHaveVariants>()];
}
