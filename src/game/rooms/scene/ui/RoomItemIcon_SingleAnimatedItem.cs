using Velmora.Game.Rooms.Scene.Data;
using Velmora.Game.Rooms.Scene.Items;
using Velmora.Game.Tracking.Events;

namespace Velmora.Game.Rooms.Scene.Ui;

/// <summary>The price over a piece of furniture that would move if it were paid for.</summary>
public sealed class RoomItemIcon_SingleAnimatedItem : RoomItemIcon
{
    public const string NAME = "RoomItemIcon_SingleAnimatedItem";

    /// <summary>Whether the offer opened by itself, as the furniture came out of its box.</summary>
    public bool firstShow;

    [Field] private SceneObject _viewGo = null!;
    [Field] private Label _priceText = null!;

    private Func<RoomItemConfig> _getSingleItemConfig = null!;
    private Action? _setAnimated;
    private int _variant;

    private static bool isVariantsModeActive => RoomServices.roomUI?.isVariantsModeActive == true;

    public void setup(RoomItemConfig conf, IRoomItem roomItem, int variant, Func<bool> isAnimated,
        Func<RoomItemConfig> getSingleItemConfig, Action? setAnimated)
    {
        setup(conf);
        (_variant, _getSingleItemConfig, _setAnimated) = (variant, getSingleItemConfig, setAnimated);
        // Other furniture shows it while its variants are tried on, and is bought there.
        _viewGo.get<CanvasGroup>()!.blocksTouches = roomItem is AssetItem_Basic;
        _priceText.text = RoomServices.priceOf(getSingleItemConfig().variativeItemPrice).ToString();
        var isMoving = isAnimated();
        if (isMoving)
            setAnimated?.Invoke();
        _viewGo.setActive(!isMoving);
    }

    public override void show() => _viewGo.setActive(true);

    public override void hide() => _viewGo.setActive(false);

    public void OnClicked()
    {
        if (!firstShow)
            RoomServices.events.invoke(RoomSceneEvents.START_SINGLE_ANIMATION_FIRST_SHOW);
        AnimationOffer.show(config!.id, _variant, _getSingleItemConfig(), () => endOffer(firstShow), () =>
        {
            _setAnimated?.Invoke();
            endOffer(true);
        });
        RoomServices.track(Tracking.Tracking.ROOM_ICON_TAP, RoomIconTapEvent.RoomIconType.PALETTE_ICON);
    }

    private void endOffer(bool isHidden)
    {
        if (isVariantsModeActive)
            RoomServices.events.invoke(RoomSceneEvents.END_SINGLE_ANIMATION_FIRST_SHOW);
        if (isHidden)
            hide();
        firstShow = false;
    }
}
