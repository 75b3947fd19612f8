using Velmora.Game.Rooms.Scene.Items;

namespace Velmora.Game.Rooms.Scene.Data;

/// <summary>What has been opened, what opens next, and what a box holds.</summary>
public static partial class RoomConfigHelper
{
    /// <summary>The furthest box or furniture that is open; empty when there is none.</summary>
    public static string getLastOpenItem(RoomSave save, RoomConfig config)
    {
        var last = "";
        HashSet<string> seen = [];
        if (!string.IsNullOrEmpty(config.rootNodeId))
            visit(config.rootNodeId);
        return last;

        void visit(string id)
        {
            var isOpen = save.openItems?.ContainsKey(id) == true;
            if (!seen.Add(id) || !isOpen && !id.Contains(RoomConstants.SPRITE_UNDERLINE_KEY))
                return;
            if (isOpen && isBoxOrAssetId(id))
                last = id;
            config.getItemById(id)?.nextItems.ForEach(visit);
        }
    }

    /// <summary>The furniture that is still in its box, else the next box; nothing at the end of the room.</summary>
    public static List<string> getNextOpenItems(string lastOpenId, RoomConfig config)
    {
        if (lastOpenId.Length == 0)
            return [config.rootNodeId ?? ""];
        return config.getItemById(lastOpenId)?.itemType == RoomItemType.BOX
            ? getAllBoxAssets(lastOpenId, config)
            : getAssetsAfterAsset(lastOpenId, config);
    }

    public static List<string> getAllBoxAssets(string boxId, RoomConfig config)
    {
        var ids = config.buildItemSequence().ConvertAll(item => item.id);
        var firsts = config.getItemById(boxId)?.nextItems ?? [];
        return [.. firsts.SelectMany(first => ids.SkipWhile(id => id != first).TakeWhile(id => !isBoxId(id)).Where(isAssetId))];
    }

    /// <summary>The furniture that follows in the same box, else the next box alone.</summary>
    public static List<string> getAssetsAfterAsset(string assetId, RoomConfig config)
    {
        List<string> found = [];
        HashSet<string> seen = [assetId];
        config.getItemById(assetId)?.nextItems.ForEach(visit);
        return found;

        void visit(string id)
        {
            if (!seen.Add(id))
                return;
            if (isAssetId(id) || isBoxId(id) && found.Count == 0)
                found.Add(id);
            if (isAssetId(id) || !isBoxId(id))
                config.getItemById(id)?.nextItems.ForEach(visit);
        }
    }

    public static bool isHasParameter(RoomItemConfig item, ParameterForSearch parameter) => parameter switch
    {
        ParameterForSearch.SPECIAL => item.isSpecial,
        ParameterForSearch.FAVORITE => item.isFavorite,
        _ => false,
    };

    public static bool boxHasAssetWithParameter(string boxId, RoomConfig config, ParameterForSearch parameter) =>
        getAllBoxAssets(boxId, config).Exists(id => isHasParameter(config.getItemById(id)!, parameter));

    public static bool boxHasFavoriteAsset(string boxId, RoomConfig config) =>
        boxHasAssetWithParameter(boxId, config, ParameterForSearch.FAVORITE);

    public static bool isLastFavoriteItem(string assetId, RoomConfig config) => !after(assetId, config).Any(item => item.isFavorite);

    /// <summary>The only variant of a piece of furniture, when it moves and has to be bought for that.</summary>
    public static bool isSinglePaidAnimation(RoomItemConfig? asset, RoomConfig config) =>
        asset != null && getLastAssetItems(asset, config) is [var only] && only.isPaidAnimation();
}
