using Velmora.Game.Content.Configs;
using Velmora.Game.Rooms.Scene.Items;

namespace Velmora.Game.Rooms.Scene.Data;

/// <summary>Answers in which order the boxes and the furniture of a room stand. Links that lead nowhere are passed over.</summary>
public static partial class RoomConfigHelper
{
    public static List<string> getSortedBoxes(RoomConfig config) => [.. config.buildItemSequence().Where(isBox).Select(item => item.id)];

    public static int getBoxOrder(string boxId, RoomConfig config) => getSortedBoxes(config).IndexOf(boxId);

    public static List<string> getSortedAssets(string boxId, RoomConfig config)
    {
        List<string> assets = [];
        HashSet<string> seen = [];
        if (config.getItemById(boxId) is { } box)
            visit(box);
        return assets;

        void visit(RoomItemConfig item)
        {
            if (!seen.Add(item.id))
                return;
            if (item.isAsset())
                assets.Add(item.id);
            foreach (var next in following(item, config).TakeWhile(next => !isBox(next)))
                visit(next);
        }
    }

    public static int getItemOrderInBox(string itemId, string boxId, RoomConfig config) => getSortedAssets(boxId, config).IndexOf(itemId);

    /// <summary>The box that holds a piece of furniture; empty when none does.</summary>
    public static string getBoxIdForAsset(string assetId, RoomConfig config) =>
        getSortedBoxes(config).Find(box => getSortedAssets(box, config).Contains(assetId)) ?? "";

    public static int getAssetOrder(string assetId, RoomConfig config) => getOrderedAssets(config).FindIndex(item => item.id == assetId);

    public static List<RoomItemConfig> getOrderedAssets(RoomConfig config) =>
        config.buildItemSequence().FindAll(item => item.hasAssetType());

    public static RoomItemConfig? getNextBoxItem(RoomItemConfig item, RoomConfig config) => after(item.id, config).FirstOrDefault(isBox);

    /// <summary>The furniture or the box that comes next.</summary>
    public static RoomItemConfig? getNextAssetItem(RoomItemConfig item, RoomConfig config) =>
        after(item.id, config).FirstOrDefault(next => next.hasAssetType() || isBox(next));

    public static RoomItemConfig? getPreviousBoxItem(RoomItemConfig item, RoomConfig config) =>
        before(item.id, config).LastOrDefault(isBox);

    public static RoomItemConfig? getPreviousAssetItem(RoomItemConfig item, RoomConfig config) =>
        before(item.id, config).LastOrDefault(previous => previous.hasAssetType());

    public static List<RoomItemConfig> getPreviousItems(string itemId, RoomConfig config) =>
        string.IsNullOrEmpty(config.rootNodeId) ? [] : config.items.FindAll(item => item.nextItems.Contains(itemId));

    public static List<string> getPreviousItems_NextItems(IEnumerable<RoomItemConfig> items) =>
        [.. items.SelectMany(item => item.nextItems).Distinct()];

    public static RoomItemConfig? getNextBoxOrAssetItem(RoomItemConfig item, RoomConfig config) =>
        ends(item, config, isBoxOrAssetId).Select(end => config.getItemById(end.nextItems.Find(isBoxOrAssetId)))
            .LastOrDefault(next => next != null);

    /// <summary>The variants of a piece of furniture: the last picture of each chain, or the piece itself when it has none.</summary>
    public static List<RoomItemConfig> getLastAssetItems(RoomItemConfig asset, RoomConfig config) => ends(asset, config, isBoxOrAssetId);

    /// <summary>The chain of pictures of one variant; empty when there is no such variant.</summary>
    public static List<RoomItemConfig> getSpritesInALink(RoomItemConfig asset, RoomConfig config, int variantNumber)
    {
        List<RoomItemConfig> link = [];
        var item = config.getItemById(asset.nextItems.ElementAtOrDefault(variantNumber));
        for (; item != null && !isBoxOrAssetId(item.id)
            && link.Count < config.items.Count; item = config.getItemById(item.nextItems.FirstOrDefault()))
            link.Add(item);
        return link;
    }

    public static List<RoomItemConfig> getLastBoxItems(RoomItemConfig box, RoomConfig config) => ends(box, config, isBoxId);

    public static AssetMetadata getMetadata(RoomConfig? config) =>
        new() { aa = getAnimatedAssetsCount(config), da = getDecorAssetsCount(config), tb = getTotalBoxesCount(config) };

    public static int getAnimatedAssetsCount(RoomConfig? config) =>
        config?.buildItemSequence().Count(item => item.isAsset() && item.isAnimated()) ?? 0;

    public static int getDecorAssetsCount(RoomConfig? config) => config?.buildItemSequence().Count(item => item.isAsset()) ?? 0;

    public static int getTotalBoxesCount(RoomConfig? config) => config?.buildItemSequence().Count(item => item.isBox()) ?? 0;

    public static bool isBoxId(string id) => id.Contains(RoomConstants.BOX_UNDERLINE_KEY);

    private static bool isBox(RoomItemConfig item) => item.itemType == RoomItemType.BOX;

    private static bool isAssetId(string id) => id.Contains(RoomConstants.ASSET_UNDERLINE_KEY);

    private static bool isBoxOrAssetId(string id) => isBoxId(id) || isAssetId(id);

    private static IEnumerable<RoomItemConfig> following(RoomItemConfig item, RoomConfig config) =>
        item.nextItems.Select(config.getItemById).OfType<RoomItemConfig>();

    /// <summary>What follows an item in the sequence; all of it for one that isn't there.</summary>
    private static IEnumerable<RoomItemConfig> after(string id, RoomConfig config)
    {
        var sequence = config.buildItemSequence();
        return sequence.Skip(sequence.FindIndex(item => item.id == id) + 1);
    }

    private static IEnumerable<RoomItemConfig> before(string id, RoomConfig config)
    {
        var sequence = config.buildItemSequence();
        return sequence.Take(sequence.FindIndex(item => item.id == id));
    }

    /// <summary>The items at which the ways from an item end, or come upon an id of the border.</summary>
    private static List<RoomItemConfig> ends(RoomItemConfig start, RoomConfig config, Func<string, bool> isBorder)
    {
        List<RoomItemConfig> found = [];
        HashSet<string> way = [];
        visit(start);
        return found;

        void visit(RoomItemConfig item)
        {
            if (!way.Add(item.id))
                return;
            if (item.nextItems.Count == 0)
                found.Add(item);
            foreach (var id in item.nextItems)
                if (isBorder(id))
                    found.Add(item);
                else if (config.getItemById(id) is { } next)
                    visit(next);
            way.Remove(item.id);
        }
    }
}
