namespace Velmora.Engine;

/// <summary>News of all fingers on the screen, whatever lies below them. The mouse is finger 0.</summary>
public sealed class Fingers
{
    private static readonly Shared<Fingers> _current = new(static () =>
    {
        PointerRouter.start();
        return new Fingers();
    });

    private Fingers() { }

    /// <summary>The fingers of the running game.</summary>
    public static Fingers current => _current.value;

    /// <summary>The fingers on the screen; one that was lifted is still there while its news is told.</summary>
    public IReadOnlyList<Finger> list => RawInput.current.fingers;

    /// <summary>How many seconds a touch may last to count as a tap or a swipe.</summary>
    public float tapTime { get; set; } = 0.2f;

    /// <summary>From which length on a quick touch is a swipe and no tap, for a screen that is 1080 high.</summary>
    public float swipeDistance { get; set; } = 40;

    /// <summary>A finger came down.</summary>
    public event Action<Finger>? onDown;

    /// <summary>A finger came up.</summary>
    public event Action<Finger>? onUp;

    /// <summary>A finger touched the screen shortly.</summary>
    public event Action<Finger>? onTap;

    /// <summary>A finger moved over the screen quickly.</summary>
    public event Action<Finger>? onSwipe;

    internal void comeDown(int id)
    {
        if (RawInput.current.finger(id) is not { } finger)
            return;
        finger.startTime = World.current.clock.realTime;
        finger.startedOverInterface = finger.isOverInterface;
        tell(onDown, finger);
    }

    internal void comeUp(int id)
    {
        if (find(id) is not { } finger)
            return;
        tell(onUp, finger);
        if (finger.isCancelled || finger.age > tapTime)
            return;
        tell(finger.scaledMovement.Length() >= swipeDistance ? onSwipe : onTap, finger);
    }

    private static Finger? find(int id)
    {
        var fingers = RawInput.current.fingers;
        for (var i = fingers.Count - 1; i >= 0; i--)
            if (fingers[i].id == id)
                return fingers[i];
        return null;
    }

    private static void tell(Action<Finger>? listeners, Finger finger)
    {
        try
        {
            listeners?.Invoke(finger);
        }
        catch (Exception e)
        {
            Log.exception(e, "news of a finger");
        }
    }
}
