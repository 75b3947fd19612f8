using System.Numerics;
using System.Runtime.CompilerServices;

namespace Velmora.Engine;

/// <summary>
/// A motion that runs by itself: a value on its way, or a sequence of such. Set it up in the statement that makes it. It
/// ends with the object that it moves, without a word; a handle to one that has ended does nothing.
/// </summary>
public readonly struct Tween
{
    private readonly TweenRun? _run;
    private readonly int _id;

    internal Tween(TweenRun run)
    {
        _run = run;
        _id = run.id;
    }

    private TweenRun? live => _run != null && _run.id == _id ? _run : null;

    /// <summary>Whether it has not ended yet. One that is kept lives on after its completion.</summary>
    public bool isAlive => live is { isAlive: true };

    /// <summary>Whether it still has way to go; also while it is paused or waits for its delay.</summary>
    public bool isPlaying => live is { isAlive: true, isComplete: false };

    /// <summary>Seconds of one play, without the delay; 0 after the end.</summary>
    public float duration => live?.length ?? 0;

    /// <summary>Seconds played so far, without the delay.</summary>
    public float elapsed => live?.elapsed ?? 0;

    /// <summary>Ends with the tween, however it ends; is cancelled when the object that it moves goes.</summary>
    public Task finished => live?.finished ?? Task.CompletedTask;

    /// <summary>Makes it awaitable.</summary>
    public TaskAwaiter GetAwaiter() => finished.GetAwaiter();

    /// <summary>Begins a sequence, to which tweens and calls are added.</summary>
    public static Tween sequence()
    {
        var run = Tweens.shared.value.takeSequence();
        run.ease = Ease.Linear;
        return new Tween(run);
    }

    /// <summary>Runs a number from one value to another and hands it out in each frame.</summary>
    public static Tween value(float from, float to, float seconds, Action<float> set) =>
        make(new Vector4(from, 0, 0, 0), new Vector4(to, 0, 0, 0), seconds, set,
            static (move, value) => ((Action<float>)move.setter!)(value.X));

    /// <summary>Runs a vector from one value to another and hands it out in each frame.</summary>
    public static Tween value(Vector3 from, Vector3 to, float seconds, Action<Vector3> set) =>
        make(new Vector4(from, 0), new Vector4(to, 0), seconds, set,
            static (move, value) => ((Action<Vector3>)move.setter!)(new Vector3(value.X, value.Y, value.Z)));

    /// <summary>Runs a colour from one value to another and hands it out in each frame.</summary>
    public static Tween value(Color from, Color to, float seconds, Action<Color> set) =>
        make(toVector(from), toVector(to), seconds, set, static (move, value) => ((Action<Color>)move.setter!)(toColor(value)));

    /// <summary>Brings a number of an object to a value; with static functions it costs no memory.</summary>
    public static Tween to<T>(T target, Func<T, float> get, Action<T, float> set, float value, float seconds) where T : class =>
        make(target, get, set, new Vector4(value, 0, 0, 0), seconds,
            static move => new Vector4(((Func<T, float>)move.getter!)((T)move.target!), 0, 0, 0),
            static (move, v) => ((Action<T, float>)move.setter!)((T)move.target!, v.X));

    /// <summary>Brings a vector of an object to a value.</summary>
    public static Tween to<T>(T target, Func<T, Vector3> get, Action<T, Vector3> set, Vector3 value, float seconds) where T : class =>
        make(target, get, set, new Vector4(value, 0), seconds,
            static move => new Vector4(((Func<T, Vector3>)move.getter!)((T)move.target!), 0),
            static (move, v) => ((Action<T, Vector3>)move.setter!)((T)move.target!, new Vector3(v.X, v.Y, v.Z)));

    /// <summary>Brings a colour of an object to a value.</summary>
    public static Tween to<T>(T target, Func<T, Color> get, Action<T, Color> set, Color value, float seconds) where T : class =>
        make(target, get, set, toVector(value), seconds,
            static move => toVector(((Func<T, Color>)move.getter!)((T)move.target!)),
            static (move, v) => ((Action<T, Color>)move.setter!)((T)move.target!, toColor(v)));

    /// <summary>Whether anything moves this very target. A tween on an object is not one on its transform.</summary>
    public static bool isTweened(object target) => Tweens.shared.value.has(target);

    /// <summary>Ends all tweens of the target where they stand.</summary>
    public static void killAll(object target) => Tweens.shared.value.kill(target);

    /// <summary>Brings all tweens of the target to their end at once.</summary>
    public static void completeAll(object target, bool withCallbacks = true) => Tweens.shared.value.complete(target, withCallbacks);

    /// <summary>Says whom it belongs to: it ends with that object, and is found by it.</summary>
    public Tween on(object target)
    {
        if (live is { } run)
        {
            if (run is TweenMove { getter: not null } or TweenMove { read: not null })
                throw new InvalidOperationException("This tween belongs to what it moves already.");
            run.target = target;
        }
        return this;
    }

    /// <summary>Chooses how it gathers and loses speed; for a sequence, how its time runs.</summary>
    public Tween ease(Ease ease)
    {
        if (live is { } run)
            run.ease = ease;
        return this;
    }

    /// <summary>Lets a curve say how much of the way is done; its whole length is the duration.</summary>
    public Tween ease(Curve curve)
    {
        if (live is { } run)
            run.curve = curve;
        return this;
    }

    /// <summary>Lets a function of (elapsed, duration) say how much of the way is done.</summary>
    public Tween ease(Func<float, float, float> shape)
    {
        if (live is { } run)
            run.shape = shape;
        return this;
    }

    /// <summary>Waits before it starts.</summary>
    public Tween delay(float seconds)
    {
        if (live is { } run)
            run.delay = seconds;
        return this;
    }

    /// <summary>Reads the duration as a speed, in units a second.</summary>
    public Tween atSpeed()
    {
        if (live is TweenMove move)
            move.isSpeed = true;
        return this;
    }

    /// <summary>Plays several times in all, -1 for ever; each time from the start, or back and forth.</summary>
    public Tween loops(int plays, bool yoYo = false)
    {
        if (live is { } run)
        {
            run.loops = plays == 0 ? 1 : plays;
            run.isYoYo = yoYo;
        }
        return this;
    }

    /// <summary>Begins at this value instead of the present one.</summary>
    public Tween from(Vector3 value) => first(new Vector4(value, 0));

    /// <summary>Begins at this value instead of the present one.</summary>
    public Tween from(float value) => first(new Vector4(value, 0, 0, 0));

    /// <summary>Begins at this value instead of the present one.</summary>
    public Tween from(Color value) => first(toVector(value));

    /// <summary>Adds the goal to the value at the start.</summary>
    public Tween relative()
    {
        if (live is TweenMove move)
            move.isRelative = true;
        return this;
    }

    /// <summary>Moves along some axes only and leaves the others alone.</summary>
    public Tween only(Axes axes)
    {
        if (live is TweenMove { read: not null } move)
            move.axes = axes;
        return this;
    }

    /// <summary>Runs whatever the time scale of the game, its delay too.</summary>
    public Tween inRealTime()
    {
        if (live is { } run)
            run.isRealTime = true;
        return this;
    }

    /// <summary>Keeps it after its completion, so that it can be restarted; whoever keeps one must kill it.</summary>
    public Tween keep()
    {
        if (live is { } run)
            run.isKept = true;
        return this;
    }

    /// <summary>Turns a transform along its path: its x axis, or its y axis, looks ahead.</summary>
    public Tween lookAhead(Axes ahead = Axes.X)
    {
        if (live is TweenMove move)
            move.lookAlong = ahead;
        return this;
    }

    /// <summary>Called once, when the delay is over; also when it is replaced before its first frame.</summary>
    public Tween onStart(Action callback)
    {
        if (live is { } run)
            run.onStart += callback;
        return this;
    }

    /// <summary>Called in each frame, after the value was set.</summary>
    public Tween onUpdate(Action callback)
    {
        if (live is { } run)
            run.onUpdate += callback;
        return this;
    }

    /// <summary>Called after each play.</summary>
    public Tween onStep(Action callback)
    {
        if (live is { } run)
            run.onStep += callback;
        return this;
    }

    /// <summary>Called when it has come to its end.</summary>
    public Tween onComplete(Action callback)
    {
        if (live is { } run)
            run.onComplete += callback;
        return this;
    }

    /// <summary>Called when it is over: right after its completion, or when it was killed.</summary>
    public Tween onKill(Action callback)
    {
        if (live is { } run)
            run.onKill += callback;
        return this;
    }

    /// <summary>Called with the number of each waypoint of a path as it is reached; the start is 0.</summary>
    public Tween onWaypoint(Action<int> callback)
    {
        if (live is TweenMove move)
            move.onWaypoint += callback;
        return this;
    }

    /// <summary>Adds a tween to the end of a sequence. Set the tween up first.</summary>
    public Tween append(Tween tween)
    {
        if (tween.live is { } step)
            steps.append(step, null);
        return this;
    }

    /// <summary>Adds a call to the end of a sequence.</summary>
    public Tween append(Action call)
    {
        steps.append(null, call);
        return this;
    }

    /// <summary>Adds a wait to the end of a sequence.</summary>
    public Tween appendDelay(float seconds)
    {
        steps.appendDelay(seconds);
        return this;
    }

    /// <summary>Lets a tween begin together with the step that was added last.</summary>
    public Tween join(Tween tween)
    {
        if (tween.live is { } step)
            steps.join(step);
        return this;
    }

    /// <summary>Puts a tween at a time of a sequence.</summary>
    public Tween insert(float at, Tween tween)
    {
        if (tween.live is { } step)
            steps.add(at, step, null);
        return this;
    }

    /// <summary>Puts a call at a time of a sequence.</summary>
    public Tween insert(float at, Action call)
    {
        steps.add(at, null, call);
        return this;
    }

    /// <summary>Ends it where it stands.</summary>
    public void kill() => live?.kill();

    /// <summary>Brings it to its end at once; an endless one to the end of its present play.</summary>
    public void complete(bool withCallbacks = true) => live?.complete(withCallbacks);

    /// <summary>Goes to a moment, in seconds of play without the delay.</summary>
    public void jumpTo(float seconds) => live?.jumpTo(seconds);

    /// <summary>Plays again from the start.</summary>
    public void restart(bool withDelay = true) => live?.restart(withDelay);

    /// <summary>Puts everything back to where it stood at the start, and ends.</summary>
    public void rewind()
    {
        if (live is not { } run)
            return;
        if (run.isStarted)
            run.restart(false);
        run.kill();
    }

    /// <summary>Stands still until <see cref="resume"/>.</summary>
    public void pause()
    {
        if (live is { } run)
            run.isPaused = true;
    }

    /// <summary>Goes on after a pause.</summary>
    public void resume()
    {
        if (live is { } run)
            run.isPaused = false;
    }

    internal static Tween make(object target, Vector4 goal, float seconds, TweenMove.Read read, TweenMove.Write write) =>
        make(target, null, null, goal, seconds, read, write);

    internal static Vector4 toVector(Color color) => new(color.r, color.g, color.b, color.a);

    internal static Color toColor(Vector4 value) => new(value.X, value.Y, value.Z, value.W);

    internal void follow(Func<Vector3, TweenPath> layPath) => ((TweenMove)_run!).layPath = layPath;

    internal void punch(int swings, float elasticity)
    {
        var move = (TweenMove)_run!;
        move.punchSwings = swings;
        move.punchElasticity = elasticity;
    }

    private static Tween make(object target, object? getter, object? setter, Vector4 goal, float seconds, TweenMove.Read read,
        TweenMove.Write write)
    {
        var move = Tweens.shared.value.takeMove();
        move.target = target;
        move.getter = getter;
        move.setter = setter;
        move.goal = goal;
        move.duration = seconds;
        move.read = read;
        move.write = write;
        return new Tween(move);
    }

    private static Tween make(Vector4 from, Vector4 to, float seconds, object setter, TweenMove.Write write)
    {
        var move = Tweens.shared.value.takeMove();
        move.first = from;
        move.goal = to;
        move.duration = seconds;
        move.setter = setter;
        move.write = write;
        return new Tween(move);
    }

    private Tween first(Vector4 value)
    {
        if (live is TweenMove move)
            move.first = value;
        return this;
    }

    private TweenSequence steps => live as TweenSequence
        ?? throw new InvalidOperationException("Steps can only be added to a sequence that has not ended: begin with Tween.sequence().");
}
