namespace Velmora.Game.Rooms.Scene.Data;

/// <summary>Knows what can be said of a room without entering it. Listeners add themselves to the notification that is there.</summary>
public interface IRoomsMetadataProvider
{
    /// <summary>Called with the id of a room that has been completed.</summary>
    Action<int> roomCompleted { get; set; }

    /// <summary>Called with the id of a package, as are the next two.</summary>
    Action<int> assetLoaded { get; set; }

    Action<int> assetStartLoading { get; set; }

    Action<int> assetLoadingFailed { get; set; }

    IRoomsProgression roomsProgression { get; }

    /// <summary>The rooms to pick from, in their order. Those that open later are not among them yet.</summary>
    IEnumerable<int> getRoomIds();

    /// <summary>The key of its text.</summary>
    string getRoomDescription(int roomId);

    /// <summary>The key of its name.</summary>
    string getRoomName(int roomId);

    /// <summary>The id of its package; -1 for an unknown room.</summary>
    int getAssetId(int roomId);

    bool areAllItemsOpened(int roomId);

    /// <summary>Whether its package has been loaded before or ships with the game.</summary>
    bool isRoomAssetAvailable(int roomId);

    bool isPreviewForRoomAvailable(int roomId);

    bool isLoading(int roomId);

    /// <summary>The pictures of its card; none until their package is loaded.</summary>
    RoomPreviewResources getRoomPreviewResources(int roomId);

    int getPreviewId(int roomId);

    IEnumerable<int> getRoomsWithAssetId(int assetId);

    int getMaxLockedRoomsToShow();

    int getMaxRoomAvailable();

    int getAnimatedItemsOpenCount(int roomId);

    int getDecorItemsOpenCount(int roomId);

    int getOpenBoxesCount(int roomId);

    int getMaxAnimatedItemsCount(int roomId);

    int getMaxDecorItemsCount(int roomId);

    int getTotalBoxesCount(int roomId);
}
