using Velmora.Game.Rooms.Scene.Data;
using Velmora.Game.Rooms.Scene.Ui;

namespace Velmora.Game.Rooms.Scene.Items;

/// <summary>A piece of furniture. Until it is opened, its picture floats over the open box.</summary>
public abstract class AssetItem : RoomItem
{
    /// <summary>Whether a picture of it is still on its way in.</summary>
    public bool isAppearing { get; protected set; }

    protected override string BASE_ICON_TYPE_NAME => RoomConstants.INSIDE_BOX_ICON_KEY;

    private static RoomItems_BoxPackagePanel? panel =>
        (RoomItems_BoxPackagePanel?)RoomServices.events.getValue(RoomSceneEvents.GET_ROOM_ITEMS_PANEL);

    public override void init(SceneObject parent, RoomItemConfig conf)
    {
        base.init(parent, conf);
        setupVariationsData(
            [.. parent.transform.children().Where(child => !child.sceneObject.name.Contains(RoomConstants.CUSTOM_ICON_UNDERLINE_KEY))]);
    }

    public override void enableItem()
    {
        if (icon is RoomItemIcon_InsideBox known)
            known.showAgain();
        else
            createItemIcon();
    }

    public override void removeItemIcon()
    {
        if (icon is RoomItemIcon_InsideBox known)
            panel?.removeIcon(known);
        base.removeItemIcon();
    }

    /// <summary>The pictures that stand in the room when a variant is shown.</summary>
    public abstract RoomItem_SpriteData[] getPicturesOf(int variant);

    /// <summary>Reads the pictures of its first variants, and their icons, before they are shown.</summary>
    public Task prepareVariants(int count) => Sprites.prepare(Enumerable.Range(0, count).SelectMany(variant =>
        getPicturesOf(variant).SelectMany(picture => picture.view.getAllInChildren<SpriteRenderer>(includeInactive: true))
            .Select(renderer => renderer.sprite)
            .Prepend(AssetItemUtils.getCustomIcon(config, variant, parentObj.transform))));

    protected abstract void setupVariationsData(List<Transform> pictures);

    protected override void createItemIcon()
    {
        var box = panel!;
        box.sceneObject.setActive(true);
        var made = makeIcon<RoomItemIcon_InsideBox>(BASE_ICON_TYPE_NAME, box.transform);
        made.setup(config, getSpritesData(), this, AssetItemUtils.getCustomIcon(config, 0, parentObj.transform));
        box.addIcon(made);
        icon = made;
        made.show();
    }

    protected void tellOfAppearance()
    {
        isAppearing = false;
        RoomServices.events.invoke(RoomSceneEvents.ASSET_OPENED);
    }
}
