using Velmora.Game.Content.Configs;
using Velmora.Game.Content.Packages;

namespace Velmora.Game.Rooms.Scene.Data;

/// <inheritdoc cref="IRoomsMetadataProvider"/>
public sealed class RoomsMetadataProvider : IRoomsMetadataProvider
{
    private readonly IConfigProvider _configProvider;
    private readonly IAssetBundleProvider _assetBundleProvider;

    public RoomsMetadataProvider(IConfigProvider configProvider, IRoomsProgression progression, IAssetBundleProvider assetBundleProvider)
    {
        _configProvider = configProvider;
        _assetBundleProvider = assetBundleProvider;
        roomsProgression = progression;
        assetBundleProvider.onAssetLoaded += (assetId, _) => assetLoaded?.Invoke(assetId);
        assetBundleProvider.onAssetStartLoading += assetId => assetStartLoading?.Invoke(assetId);
        assetBundleProvider.onAssetLoadingFailed += assetId => assetLoadingFailed?.Invoke(assetId);
    }

    public Action<int> roomCompleted { get; set; } = delegate { };

    public Action<int> assetLoaded { get; set; } = delegate { };

    public Action<int> assetStartLoading { get; set; } = delegate { };

    public Action<int> assetLoadingFailed { get; set; } = delegate { };

    public IRoomsProgression roomsProgression { get; }

    private RoomsConfig config => _configProvider.getConfig<RoomsConfig>();

    private GeneralConfig.Rooms limits => _configProvider.getConfig<GeneralConfig>().rooms;

    public IEnumerable<int> getRoomIds()
    {
        var finished = roomsProgression.getCompletedRoomsCount();
        return [.. config.rooms.Where(room => room.roomType != RoomType.INTRO_AREA && room.opensAfter <= finished)
            .OrderBy(room => room.order).Select(room => room.id)];
    }

    public string getRoomDescription(int roomId) => config.getRoom(roomId)?.description ?? "";

    public string getRoomName(int roomId) => config.getRoom(roomId)?.header ?? "";

    public int getAssetId(int roomId) => config.getRoom(roomId)?.assetId ?? -1;

    public bool areAllItemsOpened(int roomId) => roomsProgression.areAllDecorItemsOpened(roomId);

    public bool isRoomAssetAvailable(int roomId)
    {
        var assetId = getAssetId(roomId);
        return _assetBundleProvider.hasAsset(assetId) || _configProvider.getConfig<EmbeddedAssetsConfig>().getAsset(assetId) != null;
    }

    public bool isPreviewForRoomAvailable(int roomId) => _assetBundleProvider.hasAsset(getPreviewId(roomId));

    public bool isLoading(int roomId) => _assetBundleProvider.getAssetStatus(getAssetId(roomId)) == AssetStatuses.LOADING;

    public RoomPreviewResources getRoomPreviewResources(int roomId) => getPreviewResources(getPreviewId(roomId));

    public int getPreviewId(int roomId) => config.getRoom(roomId)?.previewSpriteId ?? -1;

    public IEnumerable<int> getRoomsWithAssetId(int assetId) => config.getRoomsWithAssetId(assetId);

    public int getMaxLockedRoomsToShow() => limits.maxLockedRoomsToShow;

    public int getMaxRoomAvailable() => limits.maxRoomAvailable == 0 ? int.MaxValue : limits.maxRoomAvailable;

    public int getAnimatedItemsOpenCount(int roomId) => roomsProgression.getAnimatedItemsOpenCount(roomId);

    public int getDecorItemsOpenCount(int roomId) => roomsProgression.getDecorItemsOpenCount(roomId);

    public int getOpenBoxesCount(int roomId) => roomsProgression.getOpenBoxesCount(roomId);

    public int getMaxAnimatedItemsCount(int roomId)
    {
        var room = config.getRoom(roomId)
            ?? throw new ArgumentException($"[{nameof(RoomsMetadataProvider)}] no asset id or room id {roomId}");
        var asset = getAsset(room.assetId)
            ?? throw new KeyNotFoundException($"[{nameof(RoomsMetadataProvider)}] no asset with id {room.assetId}");
        return asset.metadata?.animatedAssets ?? 0;
    }

    public int getMaxDecorItemsCount(int roomId) => getAsset(getAssetId(roomId))?.metadata?.decorAssets ?? 0;

    public int getTotalBoxesCount(int roomId) => getAsset(getAssetId(roomId))?.metadata?.totalBoxes ?? 0;

    private AssetConfig? getAsset(int assetId) => _configProvider.getConfig<AssetsConfig>().getAsset(assetId);

    private RoomPreviewResources getPreviewResources(int assetId)
    {
        if (_assetBundleProvider.getBundle(assetId) is not { } package)
            return new RoomPreviewResources([]);
        var atlas = package.loadSprites(RoomConstants.PREVIEW_ATLAS + "/");
        return new RoomPreviewResources(atlas.Count > 0 ? atlas : package.loadSprites(""));
    }
}
