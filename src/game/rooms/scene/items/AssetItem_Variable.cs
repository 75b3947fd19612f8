using Velmora.Game.Rooms.Scene.Data;
using Velmora.Game.Rooms.Scene.Ui;

namespace Velmora.Game.Rooms.Scene.Items;

/// <summary>Furniture with looks to choose from, one picture each.</summary>
public sealed class AssetItem_Variable : AssetItem_WithSingleSpriteRow, IAnimatedAsset
{
    private readonly AssetAnimation _animation;
    private RoomItemIcon_ItemHaveVariants? _variantsIcon;

    public AssetItem_Variable() =>
        _animation = new AssetAnimation(this,
            () => makeIcon<RoomItemIcon_SingleAnimatedItem>(RoomItemIcon_SingleAnimatedItem.NAME, parentObj.transform));

    public RoomItem_SingleRowVariantsData getVariantsData() => _variationsData;

    public RoomItemConfig? getSelectedVariantConfig() => _animation.getSingleItemConfig();

    public void enableAnimation() => _animation.enable();

    public override SceneObject? getSelectedItem() => _variationsData.sprites.ElementAtOrDefault(_variationsData.selected)?.view;

    public override void showVariantsIcon()
    {
        if (!_variationsData.isMultiplySprites)
            return;
        _variantsIcon ??= makeIcon<RoomItemIcon_ItemHaveVariants>(RoomItemIcon_ItemHaveVariants.NAME, parentObj.transform);
        _variantsIcon.standOver(this);
    }

    public override void hideVariantsIcon() => _variantsIcon?.hide();

    public override void showAnimatedIcon() => _animation.showIcon();

    public override void hideAnimatedIcon() => _animation.hideIcon();

    public override void setViewedEffect(bool viewed) => _variantsIcon?.setViewed(viewed);
}
