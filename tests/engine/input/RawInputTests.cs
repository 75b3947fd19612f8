/*
 * Checks how raw input is buffered and told: events handed to add wait for the world's next frame,
 * which passes them to onEvent in order and brings the fingers up to date with each. The tests
 * read the current input and drive it by frames of a world that Dispose ends.
 */
using System.Numerics;
using Velmora.Engine;
using Xunit;

namespace Velmora.Tests.Engine.Input;

public sealed class RawInputTests : IDisposable
{
    private readonly World _world = new();
    private readonly RawInput _input = RawInput.current;

    public void Dispose() => _world.Dispose();

    [Fact]
    public void a_click_shorter_than_a_frame_counts_and_its_finger_is_there_until_the_next()
    {
        var seen = new List<string>();
        // Looks at the fingers while an event is being told, so the strings show the state at that
        // event.
        _input.onEvent += e => seen.Add($"{e.kind} {_input.fingers.Count} {_input.fingers[0].isUpNow}");
        _input.add(new InputEvent(InputKind.FingerDown, 0, new Vector2(5, 5)));
        _input.add(new InputEvent(InputKind.FingerMoved, 0, new Vector2(8, 9)));
        _input.add(new InputEvent(InputKind.FingerUp, 0, new Vector2(8, 9)));
        Assert.Empty(_input.fingers);
        _world.frame();
        Assert.Equal(["FingerDown 1 False", "FingerMoved 1 False", "FingerUp 1 True"], seen);
        var finger = Assert.Single(_input.fingers);
        // Down and up fell into the same frame, so both are true; (8, 9) less (5, 5) is the
        // movement.
        Assert.Equal((true, true, new Vector2(3, 4), new Vector2(5, 5)),
            (finger.isDownNow, finger.isUpNow, finger.movement, finger.startPosition));
        _world.frame();
        Assert.Empty(_input.fingers);
        Assert.Empty(_input.events);
    }

    [Fact]
    public void what_makes_no_sense_is_dropped_and_a_failing_listener_stops_nothing()
    {
        var kinds = new List<InputKind>();
        _input.onEvent += e => kinds.Add(e.kind);
        _input.onEvent += _ => throw new InvalidOperationException();
        _input.add(new InputEvent(InputKind.FingerUp, 3));
        _input.add(new InputEvent(InputKind.FingerDown, 1));
        _input.add(new InputEvent(InputKind.FingerDown, 1));
        _input.add(new InputEvent(InputKind.FingerCancelled, 1));
        _input.add(new InputEvent(InputKind.FingerDown, 1));
        _world.frame();
        // Dropped are the lift of finger 3, which never came down, and the second FingerDown in a
        // row. The cancelled finger stays listed for this frame beside its successor, hence two.
        Assert.Equal([InputKind.FingerDown, InputKind.FingerCancelled, InputKind.FingerDown], kinds);
        Assert.Equal(2, _input.fingers.Count);
        Assert.NotNull(_input.finger(1));
    }
}
