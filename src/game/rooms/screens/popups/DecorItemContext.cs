/*
 * Puts one room item's state under fixed keys for the list built by DecorItemsContext; the values
 * are set once, so later changes need a new context.
 */
using Velmora.Game.Rooms.Scene.Items;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Rooms.Screens.Popups;

/// <summary>One thing of the room in the list of all.</summary>
public sealed class DecorItemContext : DataContext
{
    public DecorItemContext(IRoomItem roomItem, bool open, SceneObject icon, int favoriteCount)
    {
        this["favorite"] = roomItem.config.isFavorite;
        this["variative"] = roomItem.config.isVariative();
        this["icon"] = icon;
        this["open"] = open;
        this["favoriteCount"] = favoriteCount;
    }
}
