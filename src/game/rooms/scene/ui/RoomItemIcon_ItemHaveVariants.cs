using Velmora.Game.Core.Constants;
using Velmora.Game.Rooms.Scene.Data;
using Velmora.Game.Rooms.Scene.Items;
using Velmora.Game.Rooms.Scene.Ui.Flows;
using Velmora.Game.Tracking.Events;

namespace Velmora.Game.Rooms.Scene.Ui;

/// <summary>The palette over a piece of furniture that can be changed.</summary>
public sealed class RoomItemIcon_ItemHaveVariants : RoomItemIcon, IPointerDown, IPointerUp
{
    public const string NAME = "RoomItemIcon_ItemHaveVariants";

    private static readonly Shared<bool> _isPressed = new();

    [Field] private Animator _animator = null!;
    [Field] private SceneObject _viewGo = null!;
    [Field] private SceneObject _arrow = null!;
    [Field] private SceneObject _dot = null!;
    [Field] private SceneObject _animatedBadge = null!;
    [Field] private SceneObject _priceArea = null!;
    [Field] private Label _priceText = null!;

    private AssetItem _item = null!;

    /// <summary>Whether any palette is being pressed, so that the furniture behind it isn't.</summary>
    public static bool PalletSelected => _isPressed.value;

    /// <summary>Takes its place over a piece of furniture, says what its animated variant costs, and shows itself.</summary>
    public void standOver(AssetItem item)
    {
        _item = item;
        setup(item.config);
        spritesData = item.getSpritesData();
        transform.localPosition = AssetItemUtils.getIconPlace(item);
        var variants = RoomConfigHelper.getLastAssetItems(item.config, item.roomConfig);
        var moving = RoomServices.areAnimationsOnSale() ? variants.FindIndex(variant => variant.isAnimated()) : -1;
        var price = moving < 0 ? 0 : RoomServices.priceOf(variants[moving].variativeItemPrice);
        _animatedBadge.setActive(moving >= 0);
        _priceArea.setActive(price != 0 && !RoomServices.data!.isItemBought(item.config.id, moving));
        _priceText.text = price.ToString();
        setViewed(item.isItemViewed());
        show();
        setTrigger(GameVisualConstants.CUSTOMIZATION_KEY);
    }

    public override void show() => _viewGo.setActive(true);

    public override void hide() => _viewGo.setActive(false);

    public override void clicked()
    {
        setViewed(true);
        if (_item is AssetItem_LinkedVariative linked)
            RoomServices.events.invoke(RoomSceneEvents.SHOW_ASSET_LINKED_VARIABLE_ITEM_POPUP, new AssetItem_Linkedvariable_Data(linked));
        else if (_item is AssetItem_Variable plain)
            RoomServices.events.invoke(RoomSceneEvents.SHOW_ASSET_VARIABLE_ITEM_POPUP, new AssetItem_Variable_Data(plain));
        hide();
        RoomServices.track(Tracking.Tracking.ROOM_ICON_TAP, RoomIconTapEvent.RoomIconType.PALETTE_ICON);
    }

    /// <summary>A dot marks furniture whose variants the player hasn't come back to.</summary>
    public void setViewed(bool isViewed) => _dot.setActive(!isViewed);

    public void setArrowStatus(bool status) => _arrow.setActive(status);

    public SceneObject getView() => _viewGo;

    public void setTrigger(string trigger)
    {
        if (_animator.stateName(1) != trigger)
            _animator.setTrigger(trigger);
    }

    public void onPointerDown(PointerEvent pointer) => run(markPressed(true));

    public void onPointerUp(PointerEvent pointer) => run(markPressed(false));

    protected override void onDisabled()
    {
        base.onDisabled();
        _isPressed.value = false;
    }

    private static IEnumerator<Wait> markPressed(bool isPressed)
    {
        yield return Wait.frame;
        _isPressed.value = isPressed;
    }
}
