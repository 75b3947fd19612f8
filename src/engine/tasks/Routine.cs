/*
 * Drives a stack of step enumerators, the innermost on top, from one wait to the next. Routines
 * calls step once at the start, and later again whenever isDue says that the current wait is over.
 * An error thrown by the steps or by a condition is logged and ends the whole routine, not just
 * the inner steps.
 */
namespace Velmora.Engine;

/// <summary>A series of steps with waits between them, run for a component.</summary>
public sealed class Routine
{
    private readonly Stack<IEnumerator<Wait>> _steps = new();
    private Component? _owner;
    private Wait _wait;
    private double _due;
    private long _startFrame;
    private bool _isStepping;

    internal Routine(IEnumerator<Wait> steps, Component? owner)
    {
        _steps.Push(steps);
        _owner = owner;
    }

    /// <summary>Whether it still has steps to run.</summary>
    public bool isRunning { get; private set; } = true;

    /// <summary>Ends it where it stands; nothing of it runs any more.</summary>
    public void stop()
    {
        isRunning = false;
        // An enumerator can't be disposed while it is running, so a routine that stops itself only
        // lowers the flag here; step then calls stop again once its code has returned.
        if (_isStepping)
            return;
        while (_steps.TryPop(out var steps))
            steps.Dispose();
        // Whoever keeps it to ask whether it runs keeps nothing else alive.
        (_owner, _wait) = (null, default);
    }

    internal Wait.Kind waitKind => _wait.kind;

    /// <summary>
    /// Timed waits and conditions need a later frame than the one they began in, while a finished
    /// task or routine lets it go on within the same frame.
    /// </summary>
    internal bool isDue(Clock clock) => _wait.kind switch
    {
        Wait.Kind.Seconds => clock.frame > _startFrame && clock.time >= _due,
        Wait.Kind.RealSeconds => clock.frame > _startFrame && clock.realTime >= _due,
        Wait.Kind.Until => clock.frame > _startFrame && holds((Func<bool>)_wait.what!),
        Wait.Kind.Routine => !((Routine)_wait.what!).isRunning,
        Wait.Kind.Task => ((Task)_wait.what!).IsCompleted,
        Wait.Kind.FixedStep or Wait.Kind.EndOfFrame => true,
        _ => clock.frame > _startFrame,
    };

    internal void step(Clock clock)
    {
        _isStepping = true;
        try
        {
            while (isRunning)
            {
                if (!_steps.Peek().MoveNext())
                {
                    // Inner steps that end hand over to the steps below them at once, without a
                    // wait in between.
                    _steps.Pop().Dispose();
                    if (_steps.Count == 0)
                        isRunning = false;
                    continue;
                }
                _wait = _steps.Peek().Current;
                // Only an enumerator is pushed and run as part of this routine; a Routine object
                // runs by itself and is merely waited for.
                if (_wait is { kind: Wait.Kind.Routine, what: IEnumerator<Wait> inner })
                {
                    _steps.Push(inner);
                    continue;
                }
                _startFrame = clock.frame;
                // A hair of tolerance, or rounding costs a whole frame.
                _due = (_wait.kind == Wait.Kind.RealSeconds ? clock.realTime : clock.time) + _wait.length - 1e-6;
                break;
            }
        }
        catch (Exception e)
        {
            isRunning = false;
            Log.exception(e, "routine" + (_owner == null ? "" : " of " + _owner.GetType().Name + " on " + _owner.sceneObject.path));
        }
        finally
        {
            _isStepping = false;
            if (!isRunning)
                stop();
        }
    }

    private bool holds(Func<bool> condition)
    {
        try
        {
            return condition();
        }
        catch (Exception e)
        {
            isRunning = false;
            Log.exception(e, "condition of a routine" + (_owner == null ? "" : " on " + _owner.sceneObject.path));
            return false;
        }
    }
}
