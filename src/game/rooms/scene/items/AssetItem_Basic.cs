using Velmora.Game.Rooms.Scene.Ui;

namespace Velmora.Game.Rooms.Scene.Items;

/// <summary>Furniture with one look, which may be set in motion for animation credits.</summary>
public sealed class AssetItem_Basic : AssetItem_WithSingleSpriteRow, IAnimatedAsset
{
    private readonly AssetAnimation _animation;

    public AssetItem_Basic() =>
        _animation = new AssetAnimation(this,
            () => makeIcon<RoomItemIcon_SingleAnimatedItem>(RoomItemIcon_SingleAnimatedItem.NAME, parentObj.transform));

    public void enableAnimation() => _animation.enable();

    public override void showVariantsIcon() => _animation.showIcon();

    public override void hideVariantsIcon() => _animation.hideIcon();

    public void OnAnimatedIconClicked() => _animation.icon?.OnClicked();
}
