using Velmora.Game.App.Session;
using Velmora.Game.Core.Haptics;

namespace Velmora.Game.Core.Ui;

/// <summary>Lets the player feel that a button was let go.</summary>
public sealed class PressButtonVibrationEffect : Component, IPointerUp
{
    public void onPointerUp(PointerEvent pointer)
    {
        if (GameSession.getServiceLocator() is { } services && services.hasService<IHapticEventsController>())
            services.getService<IHapticEventsController>().onButtonReleased();
    }
}
