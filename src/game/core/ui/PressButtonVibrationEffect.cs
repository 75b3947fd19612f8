using Velmora.Game.Core.Haptics;

namespace Velmora.Game.Core.Ui;

/// <summary>Lets the player feel that a button was let go.</summary>
public sealed class PressButtonVibrationEffect : Component, IPointerUp
{
    public void onPointerUp(PointerEvent pointer) => HapticEvents.controller?.onButtonReleased();
}
