namespace Velmora.Game.Level.Moves;

/// <summary>Tells of swipes to the side that begin at the foot of the screen.</summary>
public sealed class OutOfMovesOffersSwipeController : Component
{
    private const float OFFERS_SCREEN_HEIGHT_AREA = 0.3f;
    private const float SWIPE_THRESHOLD = 50;

    private float? _startXPosition;

    /// <summary>Raised with -1 for a swipe to the left, with 1 for one to the right.</summary>
    public event Action<int>? OnSwiped;

    public bool isInMovement => _startXPosition != null;

    /// <summary>For the arrows, which do the same for those who have a mouse.</summary>
    public void swipe(int direction) => OnSwiped?.Invoke(direction);

    protected override void onEnabled()
    {
        Fingers.current.onDown += onFingerDown;
        Fingers.current.onUp += onFingerUp;
    }

    protected override void onDisabled()
    {
        Fingers.current.onDown -= onFingerDown;
        Fingers.current.onUp -= onFingerUp;
    }

    private void onFingerDown(Finger finger) =>
        _startXPosition = finger.position.Y <= Screen.height * OFFERS_SCREEN_HEIGHT_AREA ? finger.position.X : null;

    /// <summary>However slowly it went: nobody flicks with a mouse.</summary>
    private void onFingerUp(Finger finger)
    {
        if (!finger.isCancelled && finger.position.X - _startXPosition is { } way && Math.Abs(way) > SWIPE_THRESHOLD)
            swipe(Math.Sign(way));
        _startXPosition = null;
    }
}
