/*
 * Plays other runs and calls on a time line of its own, with the steps sorted by their time. The
 * clock of the base class calls show, which eases the time of the whole and either plays the steps
 * forward or sets them back. The moment shown last is remembered, so that playing forward hands
 * each tween only the time that is new and makes only the calls just passed.
 */
namespace Velmora.Engine;

/// <summary>Tweens and calls, each at its time.</summary>
internal sealed class TweenSequence : TweenRun
{
    private readonly record struct Step(float at, TweenRun? tween, Action? call);

    private readonly List<Step> _steps = [];
    private float _end;
    private float _lastStart;
    /// <summary>
    /// The moment shown last; -1 lies before all, so that a call at 0 is still made.
    /// </summary>
    private float _shown = -1;

    internal override float length => _end;

    internal override bool isOrphan
    {
        get
        {
            if (target != null)
                return base.isOrphan;
            var hasOwners = false;
            foreach (var step in _steps)
            {
                if (step.tween is not { } tween)
                    continue;
                if (!tween.isOrphan)
                    return false;
                // Without a target of its own, it is orphaned only when it has tweens and all of
                // them are; calls alone never make it so.
                hasOwners = true;
            }
            return hasOwners;
        }
    }

    /// <summary>Whether somebody ended all its tweens one by one.</summary>
    internal bool isEmptied
    {
        get
        {
            var hadTweens = false;
            foreach (var step in _steps)
            {
                if (step.tween is { isAlive: true })
                    return false;
                hadTweens |= step.tween != null;
            }
            return hadTweens;
        }
    }

    internal void add(float at, TweenRun? tween, Action? action)
    {
        if (tween is { loops: < 0 })
            throw new ArgumentException("An endless tween can't be a step of a sequence.");
        if (tween != null)
            tween.parent = this;
        // Searching from the back puts a step behind others of the same time, so they run in the
        // order they were added.
        var place = _steps.Count;
        while (place > 0 && _steps[place - 1].at > at)
            place--;
        _steps.Insert(place, new Step(at, tween, action));
        _lastStart = at;
        // The delay counts once, the length for each play: at 1, with delay 0.5 and 3 plays of 2
        // seconds, the step ends at 7.5.
        _end = Math.Max(_end, at + (tween == null ? 0 : tween.delay + tween.length * tween.loops));
    }

    internal void append(TweenRun? tween, Action? action) => add(_end, tween, action);

    internal void join(TweenRun tween) => add(_lastStart, tween, null);

    /// <summary>
    /// Both move on, so a tween joined after a wait begins when the wait is over.
    /// </summary>
    internal void appendDelay(float seconds) => _lastStart = _end += seconds;

    internal void takeSteps(Action<TweenRun> taker)
    {
        foreach (var step in _steps)
            if (step.tween != null)
                taker(step.tween);
    }

    internal override void clear()
    {
        base.clear();
        _steps.Clear();
        _end = _lastStart = 0;
        _shown = -1;
    }

    /// <summary>
    /// Each step takes in its start when its turn comes, and so sees what earlier steps have left.
    /// </summary>
    protected override void prepare() { }

    protected override void rewindForNextCycle()
    {
        // The next play runs back from here, so the steps must stay as they stand.
        if (isYoYo && _shown > 0)
            return;
        rewind();
    }

    protected override void show(float time, bool isForward, bool withCallbacks)
    {
        time = Math.Clamp(eased(time) * _end, 0, _end);
        if (isForward && time >= _shown)
            playTo(time, withCallbacks);
        else
            goBackTo(time);
    }

    protected override void stepsEnd(bool isSilent)
    {
        foreach (var step in _steps)
        {
            if (isSilent || step.tween is { isOrphan: true })
                step.tween?.die();
            else
                step.tween?.end();
        }
    }

    private void playTo(float time, bool withCallbacks)
    {
        var alive = id;
        for (var i = 0; i < _steps.Count && alive == id; i++)
        {
            var step = _steps[i];
            if (step.at > time + hair)
                break;
            if (step.tween is { isOrphan: true } lost)
                lost.die();
            else if (step.tween != null)
                step.tween.advance(Math.Max(0, time - Math.Max(step.at, _shown)));
            else if (step.at > _shown + hair && withCallbacks)
                call(step.call);
        }
        if (alive == id)
            _shown = time;
    }

    private void goBackTo(float time)
    {
        // Last to first, so where several steps move the same value, the earliest one set back has
        // the last word.
        for (var i = _steps.Count - 1; i >= 0; i--)
        {
            if (_steps[i].tween is not { isStarted: true, isOrphan: false } tween)
                continue;
            var own = time - _steps[i].at - tween.delay;
            // A tween already resting at the end it should show is left alone, or it would
            // overwrite what another step shows. For a step at 2 with length 1, time 2.5 jumps to
            // its middle, while at 3.5 a completed one rests.
            var isResting = tween.isComplete ? own >= tween.length * tween.loops : own <= 0 && tween.elapsed <= 0;
            if (!isResting)
                tween.jumpTo(own);
        }
        _shown = time;
    }

    private void rewind()
    {
        for (var i = _steps.Count - 1; i >= 0; i--)
            if (_steps[i].tween is { isOrphan: false } tween)
                tween.restart(true);
        // Calls, even one at 0, lie ahead again.
        _shown = -1;
    }
}
