using Velmora.Game.Core.Haptics;

namespace Velmora.Game.Core.Ui;

/// <summary>Lets the player feel a toggle being touched and let go.</summary>
public sealed class PressToggleVibrationEffect : Component, IPointerDown, IPointerUp
{
    public void onPointerDown(PointerEvent pointer) => HapticEvents.controller?.onTogglePressed();

    public void onPointerUp(PointerEvent pointer) => HapticEvents.controller?.onToggleReleased();
}
