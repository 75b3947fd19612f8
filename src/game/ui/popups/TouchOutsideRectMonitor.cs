using Velmora.Game.Core.Ui;

namespace Velmora.Game.Ui.Popups;

/// <summary>Tells whether a finger that goes down does so inside the element.</summary>
public sealed class TouchOutsideRectMonitor : Component
{
    [Field] public SceneEvent onTouchInside { get; } = new();

    [Field] public SceneEvent onTouchOutside { get; } = new();

    protected override void onEnabled() => Fingers.current.onDown += onFingerDown;

    protected override void onDisabled() => Fingers.current.onDown -= onFingerDown;

    private void onFingerDown(Finger finger)
    {
        if (!Pointer.isShutOff(sceneObject))
            (transform.getScreenRect().holds(finger.position) ? onTouchInside : onTouchOutside).invoke();
    }
}
