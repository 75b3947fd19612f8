using Velmora.Game.Rooms.Scene.Items;

namespace Velmora.Game.Rooms.Scene.Data;

/// <summary>How much of the room in the scene is open.</summary>
public interface IRoomProgression
{
    /// <summary>The pieces of furniture that are open.</summary>
    int getOpenedItemsCount();

    int getOpenedItemsCount(RoomItemType roomItemType);

    /// <summary>All pieces of furniture.</summary>
    int getAllItemsCount();

    int getItemsCount(RoomItemType roomItemType);

    /// <summary>The boxes that hold a favourite, counted from 1.</summary>
    List<int> getBoxIndexWithFavoriteItem();

    List<int> getBoxIndexWith(ParameterForSearch param);
}
