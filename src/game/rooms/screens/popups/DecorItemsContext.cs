/*
 * Builds the list of the current room's things and the index of the first unopened one.
 * fillContextData does it all from the room data manager and must be called again after a change.
 */
using System.Numerics;
using Velmora.Game.App.Session;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Rooms.Scene;
using Velmora.Game.Rooms.Scene.Data;
using Velmora.Game.Rooms.Scene.Items;
using Velmora.Game.Rooms.Scene.Ui.Images;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Rooms.Screens.Popups;

/// <summary>All things of the current room in the order of their boxes, and which comes next.</summary>
public sealed class DecorItemsContext(IRoomDataManager roomDataManager) : DataContext
{
    public const string NAME = "decorItems";

    private const float ICON_SIZE = 192;

    /// <summary>
    /// Icons made here are owned here: the next fill destroys them before making new ones.
    /// </summary>
    private readonly List<SceneObject> _icons = [];

    public static bool isRoomItem(RoomItemType itemType) =>
        itemType is RoomItemType.ASSET_BASIC or RoomItemType.ASSET_VARIATIVE
            or RoomItemType.ASSET_LINKED or RoomItemType.ASSET_LINKED_AND_VARIATIVE;

    public void fillContextData()
    {
        _icons.ForEach(static icon => icon.destroy());
        _icons.Clear();
        var config = roomDataManager.currentRoomConfig;
        // Sorted by box, then within the box. OfType drops ids for which getItem finds nothing.
        var items = RoomConfigHelper.getSortedBoxes(config).SelectMany(box => RoomConfigHelper.getSortedAssets(box, config))
            .Select(roomDataManager.getItem).OfType<IRoomItem>().Where(static item => isRoomItem(item.config.itemType)).ToList();
        // Worked out once and given to each item, favourite or not.
        var crystals = crystalsOfFavorite();
        registerContext("nextItems",
            new DataListContext(items.Select(item => new DecorItemContext(item, isOpen(item), createIcon(item), crystals))));
        // With open, open, closed the index is 2. If all are open or the list is empty, FindIndex
        // gives -1 and Max makes it 0.
        this["index"] = Math.Max(0, items.FindIndex(item => !isOpen(item)));
    }

    /// <summary>
    /// Gives 0 without a room scene or a matching reward.
    /// </summary>
    private static int crystalsOfFavorite() => RoomSceneManager.findInstance() is { } scene
        ? GameSession.service<IRewardManager>().getRewardById(scene.favoriteItemRewardGenerator.generateRewardId())?.crystals ?? 0
        : 0;

    private bool isOpen(IRoomItem item) => roomDataManager.isRoomItemOpened(item.config.id);

    private SceneObject createIcon(IRoomItem item)
    {
        var container = new SceneObject("container");
        (container.transform.isRect, container.transform.sizeDelta) = (true, new Vector2(ICON_SIZE));
        new RoomIconsCreator().createImage(item.config, item.getSpritesData(), container.transform);
        _icons.Add(container);
        return container;
    }
}
