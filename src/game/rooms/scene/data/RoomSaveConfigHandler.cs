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
        if (!_save.isFullyOpen)
            return;
        foreach (var item in _config.items)
            if (!open.ContainsKey(item.id))
                _save.addToOpenItems(item, RoomConfig.DEFAULT_ITEM_VARIANT);
            else if (!item.isVariative())
                open[item.id] = RoomConfig.DEFAULT_ITEM_VARIANT;
    }
}
