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
        // Neighbours share an edge: a touch on it belongs to the one right or above.
        var place = transform.getScreenRect();
        var isInside = finger.position.X >= place.x && finger.position.X < place.max.X && finger.position.Y >= place.y && finger.position.Y < place.max.Y;
        (isInside ? onTouchInside : onTouchOutside).invoke();
    }
}
