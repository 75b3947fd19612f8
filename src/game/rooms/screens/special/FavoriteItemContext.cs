using Velmora.Game.Rooms.Scene.Data;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Rooms.Screens.Special;

/// <summary>One favourite of a room.</summary>
public sealed class FavoriteItemContext : DataContext
{
    public FavoriteItemContext(Sprite icon) => this["icon"] = icon;

    public bool collected { get => this[nameof(collected)] is true; set => setValue(value); }

    /// <summary>All of a room, in the order in which they are found.</summary>
    public static DataListContext listOf(int roomId, IRoomsMetadataProvider rooms)
    {
        var found = rooms.roomsProgression.getFavoriteItemsProgression(roomId);
        return new DataListContext(rooms.getRoomPreviewResources(roomId)
            .getFavoriteItemsSprites().Select((icon, at) => new FavoriteItemContext(icon) { collected = at < found }));
    }
}
