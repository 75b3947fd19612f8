namespace Velmora.Game.Rooms.Scene.Data;

/// <summary>Shows a tester all rooms, with the card of the one that is being checked.</summary>
public sealed class RoomsDebugMetadataProvider(IRoomsMetadataProvider real) : IRoomsMetadataProvider
{
    public Action<int> roomCompleted { get => real.roomCompleted; set => real.roomCompleted = value; }

    public Action<int> assetLoaded { get => real.assetLoaded; set => real.assetLoaded = value; }

    public Action<int> assetStartLoading { get => real.assetStartLoading; set => real.assetStartLoading = value; }

    public Action<int> assetLoadingFailed { get => real.assetLoadingFailed; set => real.assetLoadingFailed = value; }

    public IRoomsProgression roomsProgression => real.roomsProgression;

    public int getMaxLockedRoomsToShow() => int.MaxValue;

    public int getMaxRoomAvailable() => int.MaxValue;

    public int getOpenBoxesCount(int roomId) => 1;

    public int getTotalBoxesCount(int roomId) => 10;

    public RoomPreviewResources getRoomPreviewResources(int roomId) =>
        RoomDebugChecker.getMetaData()?.loadPreview() ?? real.getRoomPreviewResources(roomId);

    public IEnumerable<int> getRoomIds() => real.getRoomIds();

    public string getRoomDescription(int roomId) => real.getRoomDescription(roomId);

    public string getRoomName(int roomId) => real.getRoomName(roomId);

    public int getAssetId(int roomId) => real.getAssetId(roomId);

    public bool areAllItemsOpened(int roomId) => real.areAllItemsOpened(roomId);

    public bool isRoomAssetAvailable(int roomId) => real.isRoomAssetAvailable(roomId);

    public bool isPreviewForRoomAvailable(int roomId) => real.isPreviewForRoomAvailable(roomId);

    public bool isLoading(int roomId) => real.isLoading(roomId);

    public int getPreviewId(int roomId) => real.getPreviewId(roomId);

    public IEnumerable<int> getRoomsWithAssetId(int assetId) => real.getRoomsWithAssetId(assetId);

    public int getAnimatedItemsOpenCount(int roomId) => real.getAnimatedItemsOpenCount(roomId);

    public int getDecorItemsOpenCount(int roomId) => real.getDecorItemsOpenCount(roomId);

    public int getMaxAnimatedItemsCount(int roomId) => real.getMaxAnimatedItemsCount(roomId);

    public int getMaxDecorItemsCount(int roomId) => real.getMaxDecorItemsCount(roomId);
}
