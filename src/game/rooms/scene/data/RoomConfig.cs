using Velmora.Game.Core.Json;

namespace Velmora.Game.Rooms.Scene.Data;

/// <summary>The description of a room: its boxes, furniture and pictures, linked in the order in which they are opened.</summary>
public sealed class RoomConfig
{
    public const int DEFAULT_ITEM_VARIANT = 0;

    [OmitNull] public RoomMetaConfig? metaConfig;
    public string? rootNodeId;
    [OmitNull] public List<RoomItemConfig> items = [];
    [OmitNull] public RoomScrollConfig scrollRules = new();

    public RoomItemConfig? getItemById(string? id)
    {
        foreach (var item in items)
            if (item.id == id)
                return item;
        return null;
    }

    public RoomItemConfig? getItemById(int hash_ID)
    {
        foreach (var item in items)
        {
            item.initID();
            if (item.id_int_hash == hash_ID)
                return item;
        }
        return null;
    }

    public RoomItemConfig? getRootNode() => getItemById(rootNodeId);

    /// <summary>Each box, then its furniture, each piece followed by the pictures of its first variant.</summary>
    public List<RoomItemConfig> buildItemSequence()
    {
        List<RoomItemConfig> sequence = [];
        for (var item = getRootNode(); item != null; item =
            item.nextItems is [var next, ..] ? getItemById(RoomItemConfig.hashOf(next)) : null)
        {
            if (sequence.Contains(item))
            {
                Log.error("[RoomConfig] the items run in a circle at " + item.id);
                break;
            }
            sequence.Add(item);
        }
        return sequence;
    }

    public List<RoomItemConfig> getParents(RoomItemConfig? node) =>
        node == null ? [] : items.FindAll(item => item.nextItems.Contains(node.id));

    /// <summary>A number that no id of the room has yet.</summary>
    public int getMaxItemIndex() => items.Select(item => getItemIdIndex(item.id)).Append(items.Count).Max() + 1;

    /// <summary>The number of an id such as box_3; -1 for any other name.</summary>
    public int getItemIdIndex(string name) => name.Split('_') is [_, var number] && int.TryParse(number, out var index) ? index : -1;

    /// <summary>Which package the description came in.</summary>
    public sealed class RoomMetaConfig
    {
        public int assetId;
        public string assetName = "";
        public int assetType;
        public int version;
    }
}
