using Velmora.Game.Account.Progress;
using Velmora.Game.Content.Configs;

namespace Velmora.Game.Rooms.Scene.Data;

/// <inheritdoc cref="IRoomsProgression"/>
public sealed class RoomsProgression(IPlayerPersistenceManager playerPersistenceManager, IConfigProvider configProvider) : IRoomsProgression
{
    private RoomsConfig? _firstConfig;

    private RoomsSave saves => playerPersistenceManager.player.rooms;

    private RoomsConfig config => configProvider.getConfig<RoomsConfig>();

    public bool areAllDecorItemsOpened(int roomId) => saveOf(roomId).isFullyOpen;

    public bool isLocked(int roomId) => !areAllDecorItemsOpened(roomId) && saves.getBegun(config).Any(save => save.roomId != roomId);

    public RoomProgressionStatus getProgressionStatus(int roomId)
    {
        if (isLocked(roomId))
            return RoomProgressionStatus.Locked;
        if (areAllDecorItemsOpened(roomId) && allAnimatedAssetsBought(roomId))
            return RoomProgressionStatus.Complete;
        return saveOf(roomId).openItems is { Count: > 0 } ? RoomProgressionStatus.InProgress : RoomProgressionStatus.Open;
    }

    public int getFavoriteItemsProgression(int roomId) => areAllDecorItemsOpened(roomId) ? int.MaxValue : saveOf(roomId).favoriteItems;

    public int getNextRoomId()
    {
        if (config.isIntoAreaRoom(getCurrentRoomId()))
            return config.getFirstRoomId();
        if (config.getRoom(getCurrentRoomId()) is not { } current)
            return 0;
        // By then the current one is finished too.
        var finished = getCompletedRoomsIds().Append(current.id).Distinct().Count();
        var later = config.rooms.Where(room => room.order > current.order && room.opensAfter <= finished).OrderBy(room => room.order).ToList();
        return (later.Find(room => room.roomType == current.roomType) ?? later.FirstOrDefault())?.id ?? 0;
    }

    public int getCurrentRoomId() => saves.currentRoomId;

    public bool isIntroArea(int roomId) => (_firstConfig ??= config).isIntoAreaRoom(roomId);

    public bool isFirst() => isIntroArea(getCurrentRoomId());

    public int getCompletedRoomsCount() => getCompletedRoomsIds().Count();

    public IEnumerable<int> getCompletedRoomsIds() => [.. saves.rooms.Values.Where(save => save.isFullyOpen).Select(save => save.roomId)];

    public int getRoomsInProgressCount() => saves.getBegun(config).Count();

    public int getAnimatedItemsOpenCount(int roomId) => saveOf(roomId).boughtItems.Count;

    public int getDecorItemsOpenCount(int roomId) => countOpen(roomId, RoomConstants.ASSET_KEY);

    public int getOpenBoxesCount(int roomId) => countOpen(roomId, RoomConstants.BOX_KEY);

    private RoomSave saveOf(int roomId) => saves.getRoomSaveByRoomId(roomId);

    private int countOpen(int roomId, string kind) => saveOf(roomId).openItems?.Keys.Count(id => id.Contains(kind)) ?? 0;

    private bool allAnimatedAssetsBought(int roomId)
    {
        var asset = config.getRoom(roomId) is { } room ? configProvider.getConfig<AssetsConfig>().getAsset(room.assetId) : null;
        return getAnimatedItemsOpenCount(roomId) >= (asset?.metadata?.animatedAssets ?? 0);
    }
}
