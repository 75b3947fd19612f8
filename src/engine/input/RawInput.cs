using System.Collections.Concurrent;
using System.Numerics;

namespace Velmora.Engine;

/// <summary>
/// What the player's hands do, as it comes from the window or from a test: queued, so that a click shorter than a frame counts.
/// </summary>
public sealed class RawInput
{
    private static readonly Shared<RawInput> _current = new(static () => new RawInput());

    private readonly ConcurrentQueue<InputEvent> _queue = new();
    private readonly List<InputEvent> _events = [];
    private readonly List<Finger> _fingers = [];

    private RawInput() => World.current.onPhase(FramePhase.Input, beginFrame);

    /// <summary>The input of the running game.</summary>
    public static RawInput current => _current.value;

    /// <summary>All events of this frame in their order.</summary>
    public IReadOnlyList<InputEvent> events => _events;

    /// <summary>The fingers on the screen, with those that came up in this frame.</summary>
    public IReadOnlyList<Finger> fingers => _fingers;

    /// <summary>Where the mouse hovers, or where the last finger was; null when it is outside.</summary>
    public Vector2? pointer { get; private set; }

    /// <summary>Raised for each event in the input phase, while <see cref="fingers"/> stands as it was at that event.</summary>
    public event Action<InputEvent>? onEvent;

    /// <summary>Whether events wait for the next frame.</summary>
    internal bool hasWaiting => !_queue.IsEmpty;

    /// <summary>Queues an event for the next frame. May be called on any thread.</summary>
    public void add(InputEvent input) => _queue.Enqueue(input);

    /// <summary>The finger of that number, or null.</summary>
    public Finger? finger(int id)
    {
        foreach (var finger in _fingers)
            if (finger.id == id && !finger.isUpNow)
                return finger;
        return null;
    }

    private void beginFrame()
    {
        _events.Clear();
        for (var i = _fingers.Count - 1; i >= 0; i--)
        {
            var finger = _fingers[i];
            if (finger.isUpNow)
                _fingers.RemoveAt(i);
            finger.isDownNow = false;
            finger.movement = Vector2.Zero;
        }
        for (var left = _queue.Count; left > 0 && _queue.TryDequeue(out var input); left--)
            take(input);
    }

    private void take(InputEvent input)
    {
        if (!follow(input))
            return;
        _events.Add(input);
        try
        {
            onEvent?.Invoke(input);
        }
        catch (Exception e)
        {
            Log.exception(e, "input " + input.kind);
        }
    }

    // Answers false for what makes no sense: a second press of a finger that is down, a release of one that is not.
    private bool follow(InputEvent input)
    {
        switch (input.kind)
        {
            case InputKind.FingerDown:
                if (finger(input.finger) != null)
                    return false;
                _fingers.Add(new Finger { id = input.finger, position = input.position, startPosition = input.position, isDownNow = true });
                pointer = input.position;
                return true;
            case InputKind.FingerMoved or InputKind.FingerUp or InputKind.FingerCancelled:
                if (finger(input.finger) is not { } moved)
                    return false;
                moved.movement += input.position - moved.position;
                moved.position = input.position;
                moved.isUpNow = input.kind != InputKind.FingerMoved;
                moved.isCancelled = input.kind == InputKind.FingerCancelled;
                pointer = input.position;
                return true;
            case InputKind.PointerMoved:
                pointer = input.position;
                return true;
            case InputKind.PointerLeft:
                pointer = null;
                return true;
            default:
                return true;
        }
    }
}
