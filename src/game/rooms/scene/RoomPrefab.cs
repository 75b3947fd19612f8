using Velmora.Game.Core.Constants;
using Velmora.Game.Rooms.Scene.Data;
using Velmora.Game.Rooms.Scene.Items;
using Velmora.Game.Rooms.Scene.Ui;

namespace Velmora.Game.Rooms.Scene;

/// <summary>The room that stands in the scene: its boxes and furniture by id, its bounds and its blueprint.</summary>
public sealed partial class RoomPrefab : Component
{
    public const string OBJECT_NAME = RoomConstants.ROOM_KEY + "(Clone)";
    public const string ROOM_COMPLETE_ANIMATION_KEY = "Animation";

    /// <summary>The layer that the room's camera sees, and that of the interface doesn't.</summary>
    public const int LAYER = 8;

    private readonly BusListeners _listeners = new();
    private bool _wasDisabled;

    public Dictionary<string, IRoomItem> items { get; } = [];

    public Rect bounds { get; private set; }

    private IEnumerable<IRoomItem> customizableItems => items.Values.Where(item => item.isItemOpened()
        && (item.config.isVariative() || item.config.itemType == RoomItemType.ASSET_BASIC && item.config.isAnimated()));

    /// <summary>The room, also while it is hidden.</summary>
    public static RoomPrefab? find() => World.current.find<RoomPrefab>(includeInactive: true);

    public void create(RoomConfig config)
    {
        createItems(config);
        bounds = sceneObject.child(RoomConstants.BOUNDS_KEY)?.get<BoxCollider>()?.worldBounds ?? default;
        createBluePrint();
        sceneObject.child(ROOM_COMPLETE_ANIMATION_KEY)?.getOrAdd<RoomCompletionAnimationComponent>();
        RoomStory.begin(sceneObject);
    }

    public void openItem(string id, int variance, bool openImmediately) => items.GetValueOrDefault(id)?.openItem(variance, openImmediately);

    public bool isItemOpen(string id) => items.GetValueOrDefault(id)?.isItemOpened() == true;

    public void setItemViewed(string id) => items.GetValueOrDefault(id)?.setItemViewed();

    public bool isItemViewed(string id) => items.GetValueOrDefault(id)?.isItemViewed() == true;

    public void setupCollidersForVariativeSprites()
    {
        foreach (var item in items.Values.Where(item => item.config.isVariative()))
            item.setupColliderForRaycast();
    }

    public bool hasUnviwedItems() => customizableItems.Any(item => item.config.isVariative() && !item.isItemViewed());

    public bool hasOpenedCustomzableItems() => customizableItems.Any();

    /// <summary>The parcel that is on offer, though it can't be seen yet.</summary>
    public RoomItemIcon_Box? GetBox() =>
        items.Values.OfType<BoxItem>().FirstOrDefault(box => box.icon != null && !box.isItemOpened())?.icon as RoomItemIcon_Box;

    /// <summary>Lets the story say its last step again.</summary>
    public void gotoPreviousDialog() => get<StoryMachine>()?.stepBack();

    public StoryState? getCurrentFsmState() => get<StoryMachine>()?.activeState;

    /// <summary>Ends when all that stands in the room can be drawn. The room itself may be hidden still.</summary>
    public Task preparePictures() =>
        Sprites.prepare(sceneObject.getAllInChildren<SpriteRenderer>(includeInactive: true).Where(isShown).Select(static x => x.sprite));

    protected override void onEnabled()
    {
        _listeners.add(RoomSceneEvents.SHOW_VARIANTS_MODE, status =>
        {
            if (status is bool isOn)
                setupVariantIcons(isOn);
        });
        _listeners.add(RoomSceneEvents.SHOW_ANIMATED_ICON, id => items.GetValueOrDefault((string)id!)?.showAnimatedIcon());
        _listeners.add(RoomSceneEvents.HIDE_ANIMATED_ICON, id => items.GetValueOrDefault((string)id!)?.hideAnimatedIcon());
        _listeners.add(RoomSceneEvents.HIDE_ALL_ANIMATED_ICONS, () => items.Values.ToList().ForEach(item => item.hideAnimatedIcon()));
        _listeners.add(RoomSceneEvents.START_CHANGE_VARIANT_MODE, () => setupVariantIcons(false));
        _listeners.add(RoomSceneEvents.END_CHANGE_VARIANT_MODE, () => setupVariantIcons(true));
        _listeners.add(RoomSceneEvents.SAVE_ITEM_TO_VIEWED,
            config => items.Values.FirstOrDefault(item => item.config == config)?.setItemViewed());
        _listeners.add(RoomSceneEvents.ASSET_OPENED, sendViewItemsUpdated);
        _listeners.add(RoomSceneEvents.ANIMATED_ITEM_FIRST_SHOW, id => onAnimatedItemFirstShow((string)id!));
        if (_wasDisabled)
            run(moveAgain());
    }

    protected override void onDisabled()
    {
        _wasDisabled = true;
        _listeners.removeAll();
    }

    private bool isShown(SpriteRenderer picture)
    {
        for (var at = picture.transform; at != transform; at = at.parent!)
            if (!at.sceneObject.activeSelf)
                return false;
        return picture.enabled;
    }

    private static RoomItem? makeItem(RoomItemType type) => type switch
    {
        RoomItemType.BOX => new BoxItem(),
        RoomItemType.ASSET_BASIC => new AssetItem_Basic(),
        RoomItemType.ASSET_VARIATIVE => new AssetItem_Variable(),
        RoomItemType.ASSET_LINKED => new AssetItem_Linked(),
        RoomItemType.ASSET_LINKED_AND_VARIATIVE => new AssetItem_LinkedVariative(),
        _ => null,
    };

    private void createItems(RoomConfig config)
    {
        foreach (var child in sceneObject.child(RoomConstants.FURNITURE_KEY)!.transform.children())
        {
            if (config.getItemById(child.sceneObject.name) is not { } described || makeItem(described.itemType) is not { } item)
                continue;
            item.roomConfig = config;
            item.init(child.sceneObject, described);
            items.Add(described.id, item);
        }
    }

    /// <summary>The furniture's animators are switched on after the room, and begin at rest.</summary>
    private IEnumerator<Wait> moveAgain()
    {
        yield return Wait.frame;
        foreach (var item in items.Values.Where(item => item.config.isAnimated() && item.isItemOpened()).OfType<IAnimatedAsset>())
            item.enableAnimation();
    }

    private void setupVariantIcons(bool status)
    {
        if (status)
            RoomStory.broadcast(ApplicationConstants.STORY_VARIATIVE_ICON_SHOWN);
        foreach (var item in customizableItems)
            if (status)
                item.showVariantsIcon();
            else
                item.hideVariantsIcon();
        sendViewItemsUpdated();
    }

    private void sendViewItemsUpdated() => RoomServices.events.invoke(RoomSceneEvents.VIEWED_ITEMS_UPDATED, hasUnviwedItems());

    private void onAnimatedItemFirstShow(string id)
    {
        if (items.GetValueOrDefault(id) is not { } item || !item.isItemOpened())
            return;
        item.showVariantsIcon();
        if (item.parentObj.getInChildren<RoomItemIcon_SingleAnimatedItem>(includeInactive: true) is not { } icon)
            return;
        icon.firstShow = true;
        icon.OnClicked();
    }
}
