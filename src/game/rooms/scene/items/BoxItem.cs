using System.Numerics;
using Velmora.Game.Rooms.Scene.Data;
using Velmora.Game.Rooms.Scene.Ui;

namespace Velmora.Game.Rooms.Scene.Items;

/// <summary>A parcel that is bought with coins, and holds furniture.</summary>
public sealed class BoxItem : RoomItem
{
    private static readonly IReadOnlyDictionary<RoomItemSubType, string> BOX_PREFIXES = new Dictionary<RoomItemSubType, string>
    {
        [RoomItemSubType.BOX_1] = "_small",
        [RoomItemSubType.BOX_2] = "_medium",
        [RoomItemSubType.BOX_4] = "_small",
        [RoomItemSubType.BOX_5] = "_medium",
    };

    private bool _isBoxOpened;

    protected override string BASE_ICON_TYPE_NAME => "RoomItemIcon_Box";

    protected override string ICONS_RESOURSES_PATH => base.ICONS_RESOURSES_PATH + "Icon_box/";

    public override void init(SceneObject parent, RoomItemConfig conf)
    {
        base.init(parent, conf);
        iconPosition = parent.transform.children().LastOrDefault()?.position ?? Vector3.Zero;
    }

    public override void enableItem()
    {
        if (icon == null)
            createItemIcon();
    }

    public override void openItem(int variance, bool openImmediately)
    {
        _isBoxOpened = true;
        if (icon is not RoomItemIcon_Box box)
            return;
        RoomItems_BoxPackagePanel.find()?.setPositionInCenterOfBox(box.getIconCentralPosition());
        box.leave();
        raiseOpened();
    }

    public override bool isItemOpened() => _isBoxOpened;

    public override int getSelectedVariant() => 0;

    public override RoomItem_SpriteData[] getSpritesData() => [];

    /// <summary>The parcel is still needed after it is paid for.</summary>
    public override void removeItemIcon()
    {
    }

    public override Vector3 getItemSpritePosition() => icon?.transform.localPosition ?? Vector3.Zero;

    protected override void createItemIcon()
    {
        var box = makeIcon<RoomItemIcon_Box>(BASE_ICON_TYPE_NAME + BOX_PREFIXES.GetValueOrDefault(config.itemSubType, "_large"),
            parentObj.transform);
        box.transform.localPosition = iconPosition with { Z = box.transform.localPosition.Z };
        box.containsSpecialItem = containsSpecialItem();
        box.setup(config);
        box.sceneObject.setActive(false);
        icon = box;
    }
}
