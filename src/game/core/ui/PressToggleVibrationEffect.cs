using Velmora.Game.App.Session;
using Velmora.Game.Core.Haptics;

namespace Velmora.Game.Core.Ui;

/// <summary>Lets the player feel a toggle being touched and let go.</summary>
public sealed class PressToggleVibrationEffect : Component, IPointerDown, IPointerUp
{
    public void onPointerDown(PointerEvent pointer) => controller?.onTogglePressed();

    public void onPointerUp(PointerEvent pointer) => controller?.onToggleReleased();

    private static IHapticEventsController? controller =>
        GameSession.getServiceLocator() is { } services && services.hasService<IHapticEventsController>()
            ? services.getService<IHapticEventsController>()
            : null;
}
