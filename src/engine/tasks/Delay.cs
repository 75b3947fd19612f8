namespace Velmora.Engine;

/// <summary>The moments of a frame, in order, in which waiting code can go on.</summary>
public enum FramePhase
{
    /// <summary>Touches, keys and other news from outside.</summary>
    Input,
    /// <summary>After the fixed steps of the frame.</summary>
    FixedStep,
    /// <summary>After the frame callbacks.</summary>
    Frame,
    /// <summary>Tweens and delayed calls.</summary>
    Tweens,
    /// <summary>Routines and tasks: where waiting code goes on unless it asks for another phase.</summary>
    Waits,
    /// <summary>Animators and their events.</summary>
    Animators,
    /// <summary>After the after-frame callbacks.</summary>
    AfterFrame,
    /// <summary>Layout and drawing.</summary>
    Draw,
    /// <summary>When the frame has been drawn.</summary>
    EndOfFrame,
}

/// <summary>Awaitable waits on the game's own time. A cancelled wait ends in a cancellation.</summary>
public static class Delay
{
    /// <summary>Goes on in the next frame, in the given phase.</summary>
    public static Task frame(FramePhase phase = FramePhase.Waits, CancellationToken token = default) => frames(1, phase, token);

    /// <summary>Goes on after some frames.</summary>
    public static Task frames(int count, FramePhase phase = FramePhase.Waits, CancellationToken token = default)
    {
        var clock = World.current.clock;
        var end = clock.frame + Math.Max(1, count);
        return World.current.loop.wait(() => clock.frame >= end, phase, token);
    }

    /// <summary>
    /// Goes on in the next frame, which begins another picture also in a late game, where one picture otherwise makes up for several
    /// frames. What is built in steps then never makes one picture late twice.
    /// </summary>
    public static Task picture(FramePhase phase = FramePhase.Waits, CancellationToken token = default) =>
        World.current.loop.wait(World.current.workload.awaitNext(), phase, token);

    /// <summary>Goes on when this frame has been drawn.</summary>
    public static Task endOfFrame(CancellationToken token = default) =>
        World.current.loop.wait(static () => true, FramePhase.EndOfFrame, token);

    /// <summary>Goes on after some game seconds, in the next frame at the earliest.</summary>
    public static Task seconds(double length, FramePhase phase = FramePhase.Waits, CancellationToken token = default)
    {
        var clock = World.current.clock;
        var due = clock.time + length - 1e-6;
        var frame = clock.frame;
        return World.current.loop.wait(() => clock.frame > frame && clock.time >= due, phase, token);
    }

    /// <summary>Goes on after some seconds, whatever the time scale.</summary>
    public static Task realSeconds(double length, FramePhase phase = FramePhase.Waits, CancellationToken token = default)
    {
        var clock = World.current.clock;
        var due = clock.realTime + length - 1e-6;
        var frame = clock.frame;
        return World.current.loop.wait(() => clock.frame > frame && clock.realTime >= due, phase, token);
    }

    /// <summary>Goes on as soon as the condition holds; at once when it holds already.</summary>
    public static Task until(Func<bool> condition, FramePhase phase = FramePhase.Waits, CancellationToken token = default) =>
        token.IsCancellationRequested
            ? Task.FromCanceled(token)
            : condition() ? Task.CompletedTask : World.current.loop.wait(condition, phase, token);
}
