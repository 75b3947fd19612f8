using Velmora.Game.Rooms.Scene.Items;

namespace Velmora.Game.Rooms.Scene.Data;

/// <inheritdoc cref="IRoomProgression"/>
public sealed class RoomProgression(RoomConfig config, RoomSave save) : IRoomProgression
{
    private IEnumerable<RoomItemConfig> opened => config.items.Where(item => save.openItems?.ContainsKey(item.id) == true);

    public int getOpenedItemsCount() => opened.Count(item => item.hasAssetType());

    public int getOpenedItemsCount(RoomItemType roomItemType) => opened.Count(item => item.itemType == roomItemType);

    public int getAllItemsCount() => config.items.Count(item => item.hasAssetType());

    public int getItemsCount(RoomItemType roomItemType) => config.items.Count(item => item.itemType == roomItemType);

    public List<int> getBoxIndexWithFavoriteItem() => getBoxIndexWith(ParameterForSearch.FAVORITE);

    public List<int> getBoxIndexWith(ParameterForSearch param) =>
        [.. RoomConfigHelper.getSortedBoxes(config).Index()
            .Where(box => RoomConfigHelper.boxHasAssetWithParameter(box.Item, config, param)).Select(box => box.Index + 1)];
}
