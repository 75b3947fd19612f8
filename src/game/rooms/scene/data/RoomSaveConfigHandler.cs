using Velmora.Game.Rooms.Scene.Items;

namespace Velmora.Game.Rooms.Scene.Data;

/// <inheritdoc cref="IRoomSaveConfigHandler"/>
public sealed class RoomSaveConfigHandler : IRoomSaveConfigHandler
{
    private RoomConfig _config = null!;
    private RoomSave _save = null!;

    public void init(RoomConfig cnfg, RoomSave save) => (_config, _save) = (cnfg, save);

    public void compare()
    {
        // A description that couldn't be read says nothing about what the player owns.
        if (_config.items.Count == 0)
            return;
        var open = _save.openItems ??= [];
        foreach (var id in open.Keys.Where(id => _config.getItemById(id) == null).ToList())
            open.Remove(id);
        if (open.Keys.Any(isBox))
            foreach (var box in _config.items.Where(isNewBox))
                open.TryAdd(box.id, RoomConfig.DEFAULT_ITEM_VARIANT);
        if (!_save.isFullyOpen)
            return;
        foreach (var item in _config.items)
            if (!open.ContainsKey(item.id))
                _save.addToOpenItems(item, RoomConfig.DEFAULT_ITEM_VARIANT);
            else if (!item.isVariative())
                open[item.id] = RoomConfig.DEFAULT_ITEM_VARIANT;
    }

    private bool isBox(string id) => _config.getItemById(id)!.itemType == RoomItemType.BOX;

    /// <summary>
    /// Whether the room was divided into fewer boxes when the player opened the last one. Nobody pays for what they have begun more than
    /// before, so a box that was added since is theirs. It has a number that none had then.
    /// </summary>
    private bool isNewBox(RoomItemConfig item) =>
        isBox(item.id) && _save.totalBoxAmount > 0 && _config.getItemIdIndex(item.id) > _save.totalBoxAmount;
}
