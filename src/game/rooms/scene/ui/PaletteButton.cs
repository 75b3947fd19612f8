using Velmora.Game.Core.Sound;
using Velmora.Game.Rooms.Screens;
using Velmora.Game.Tracking.Events;

namespace Velmora.Game.Rooms.Scene.Ui;

/// <summary>
/// The button that lets the player change furniture, and ends that again. The interface shows and hides it through its place.
/// </summary>
public sealed class PaletteButton : BottomBtn
{
    public bool canChangeMode = true;

    [Field] private SceneObject _customModeGo = null!;

    /// <summary>Whether furniture is being changed.</summary>
    public bool Status { get; private set; }

    public void clicked()
    {
        if (!canChangeMode)
            return;
        tryToChangeMode();
        SoundManager.play(UISoundKeys.SELECT);
        RoomServices.track(Tracking.Tracking.ROOM_ICON_TAP, RoomIconTapEvent.RoomIconType.PALETTE_BUTTON);
    }

    public void tryToChangeMode()
    {
        if (RoomServices.events.getValue(RoomSceneEvents.IS_ANY_CUSTOMIZABLE_ITEM_OPENED) is true)
            setVariantMode();
        else
            RoomServices.pulse("roomNotCompleted");
    }

    public override void show()
    {
    }

    public override void hide()
    {
    }

    private void setVariantMode()
    {
        Status = !Status;
        _customModeGo.setActive(Status);
        RoomServices.roomUI?.isVariantsModeActive = Status;
        RoomServices.events.invoke(RoomSceneEvents.SHOW_VARIANTS_MODE, Status);
        if (Status)
            RoomUIManager.instance?.hideUIWithoutPallete();
        else
            RoomUIManager.instance?.showUI();
    }
}
