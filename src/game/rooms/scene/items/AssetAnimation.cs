using Velmora.Game.Rooms.Scene.Data;
using Velmora.Game.Rooms.Scene.Ui;

namespace Velmora.Game.Rooms.Scene.Items;

/// <summary>Sets a piece of furniture in motion, and shows the price of that until it is paid.</summary>
internal sealed class AssetAnimation
{
    private readonly AssetItem _item;
    private readonly Func<RoomItemIcon_SingleAnimatedItem> _makeIcon;

    public AssetAnimation(AssetItem item, Func<RoomItemIcon_SingleAnimatedItem> makeIcon)
    {
        (_item, _makeIcon) = (item, makeIcon);
        item.onItemOpened += enable;
    }

    public RoomItemIcon_SingleAnimatedItem? icon { get; private set; }

    private int variant => Math.Max(0, _item.getSelectedVariant());

    public bool isAnimated() => getSingleItemConfig() is { } shown && shown.isAnimated()
        && (RoomServices.priceOf(shown.variativeItemPrice) == 0 || RoomServices.data!.isItemBought(_item.config.id, variant));

    /// <summary>The description of the variant that is shown.</summary>
    public RoomItemConfig? getSingleItemConfig() =>
        RoomConfigHelper.getLastAssetItems(_item.config, _item.roomConfig).ElementAtOrDefault(variant);

    public void enable()
    {
        if (!isAnimated())
            return;
        foreach (var picture in _item.getPicturesOf(variant))
            AssetItemUtils.findAnimatorToPlayAnimationOfAnimatedAsset(
                picture.transComp)?.setTrigger(AnimatedAssetConstants.ENABLE_ANIMATION_TRIGGER);
    }

    public void showIcon()
    {
        if (!RoomServices.areAnimationsOnSale())
            return;
        icon ??= _makeIcon();
        icon.transform.localPosition = AssetItemUtils.getIconPlace(_item);
        icon.setup(_item.config, _item, variant, isAnimated, () => getSingleItemConfig()!, enable);
    }

    public void hideIcon() => icon?.hide();
}
