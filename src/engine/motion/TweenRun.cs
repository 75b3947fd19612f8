/*
 * Keeps the clock of a tween or sequence, while the subclass says how long a play is and shows its
 * moments. Each advance uses up the delay, starts the run if need be, and adds the rest to the
 * time of the present play. After the last play finish marks it complete, and ends it unless it is
 * kept or belongs to a sequence. Any callback may end the run and so raise its id; methods
 * therefore note the id before they call out, and stop when it has changed.
 */
namespace Velmora.Engine;

/// <summary>
/// The inside of a tween or sequence: its time, repeats and callbacks. Runs are used again after
/// their end, so outside code holds them through <see cref="Tween"/> only.
/// </summary>
internal abstract class TweenRun
{
    /// <summary>Tolerance, or rounding costs a whole frame.</summary>
    protected const float hair = 1e-5f;

    /// <summary>
    /// Seconds into the present play, counted upwards on the way back too; showNow does the
    /// mirroring.
    /// </summary>
    private float _time;
    /// <summary>
    /// Below 0 the delay has not been looked at yet: the first advance reads it, so that it can
    /// still be set after open.
    /// </summary>
    private float _delayLeft;
    private int _cycle;
    private TaskCompletionSource? _finished;

    /// <summary>
    /// Raised at each end and left alone by clear, so a handle with the old number stays dead when
    /// the run is used again.
    /// </summary>
    internal int id;
    internal object? target;
    internal float delay;
    internal int loops;
    internal bool isYoYo;
    internal Ease ease;
    internal Curve? curve;
    internal Func<float, float, float>? shape;
    internal bool isRealTime;
    internal bool isKept;
    internal bool isPaused;
    internal long madeInFrame;
    internal TweenSequence? parent;
    internal Action? onStart, onUpdate, onStep, onComplete, onKill;

    internal bool isAlive { get; private set; }
    internal bool isStarted { get; private set; }
    internal bool isComplete { get; private set; }

    /// <summary>Seconds of one play, without the delay.</summary>
    internal abstract float length { get; }

    /// <summary>Whether what it moves is gone.</summary>
    internal virtual bool isOrphan => target != null && isGone(target);

    /// <summary>Seconds played since the start, without the delay.</summary>
    internal float elapsed => _cycle * length + _time;

    /// <summary>
    /// The source is made only when somebody asks, so a tween that nobody awaits does without it.
    /// </summary>
    internal Task finished => isComplete ? Task.CompletedTask : (_finished ??= new TaskCompletionSource()).Task;

    /// <summary>Takes in where things stand at the start.</summary>
    protected abstract void prepare();

    /// <summary>Shows one moment of a play.</summary>
    protected abstract void show(float time, bool isForward, bool withCallbacks);

    /// <summary>Called before a play other than the first.</summary>
    protected virtual void rewindForNextCycle() { }

    protected virtual void stepsEnd(bool isSilent) { }

    internal void open(long frame)
    {
        isAlive = true;
        madeInFrame = frame;
        loops = 1;
        ease = Easing.standard;
        _delayLeft = -1;
    }

    /// <summary>Forgets everything, to be used again.</summary>
    internal virtual void clear()
    {
        isStarted = isComplete = isYoYo = isRealTime = isKept = isPaused = false;
        _time = delay = 0;
        _cycle = 0;
        _finished = null;
        target = null;
        curve = null;
        shape = null;
        parent = null;
        onStart = onUpdate = onStep = onComplete = onKill = null;
    }

    internal void advance(float seconds)
    {
        if (isPaused || isComplete || !isAlive)
            return;
        if (_delayLeft < 0)
            _delayLeft = delay;
        if (_delayLeft > 0)
        {
            _delayLeft -= seconds;
            if (_delayLeft > hair)
                return;
            // What the frame has beyond the delay is played at once: with 0.010 left and a frame
            // of 0.016, the play begins with 0.006.
            seconds = Math.Max(0, -_delayLeft);
            _delayLeft = 0;
        }
        var alive = id;
        start();
        if (alive == id)
            play(seconds);
    }

    /// <summary>Ends it where it stands. What had no delay ahead has started, even when no frame passed.</summary>
    internal void kill()
    {
        if (!isAlive)
            return;
        if (isOrphan)
        {
            die();
            return;
        }
        var alive = id;
        if (!isStarted && delay <= 0 && parent == null)
            call(onStart);
        if (alive == id)
            end();
    }

    /// <summary>Jumps to the end; an endless one to the end of its present play.</summary>
    internal void complete(bool withCallbacks)
    {
        if (!isAlive || isComplete)
            return;
        if (isOrphan)
        {
            die();
            return;
        }
        // The callbacks are dropped, not just skipped, so onKill stays silent too when the run
        // ends below.
        if (!withCallbacks)
            onStart = onUpdate = onStep = onComplete = onKill = null;
        var alive = id;
        start();
        if (alive != id)
            return;
        // The number of the last play decides the direction: back and forth with 2 plays gives 1,
        // an odd number, so the end shown is the starting value. An endless run keeps its present
        // play.
        if (loops > 0)
            _cycle = loops - 1;
        _time = length;
        showNow(withCallbacks);
        call(onUpdate);
        _cycle++;
        call(onStep);
        if (alive == id)
            finish();
    }

    internal void jumpTo(float seconds)
    {
        if (!isAlive)
            return;
        _delayLeft = 0;
        start();
        isComplete = false;
        var span = length;
        seconds = Math.Max(0, seconds);
        // With a length of 2 and 3 plays, second 5 is 1 second into play number 2, counted from 0.
        // Second 9 is held to that last play and to its end.
        _cycle = span <= 0 ? 0 : (int)(seconds / span);
        if (loops > 0)
            _cycle = Math.Min(_cycle, loops - 1);
        _time = Math.Min(seconds - _cycle * span, span);
        showNow(false);
    }

    internal void restart(bool withDelay)
    {
        if (!isAlive)
            return;
        isComplete = isPaused = false;
        _time = 0;
        _cycle = 0;
        _delayLeft = withDelay ? delay : 0;
        // A run that has not started has shown nothing, so only its clock is set back. One that
        // has started shows its first moment again, without reading a new start value.
        if (!isStarted)
            return;
        rewindForNextCycle();
        showNow(false);
    }

    /// <summary>Ends without a word, for an object that is gone.</summary>
    internal void die()
    {
        if (!isAlive)
            return;
        isAlive = false;
        id++;
        stepsEnd(true);
        _finished?.TrySetCanceled();
    }

    protected float eased(float time)
    {
        var span = length;
        // Without length, time can't tell start from end, so the direction does: 0 on the way
        // back, otherwise 1.
        if (span <= 0)
            return time > 0 || !(isYoYo && _cycle % 2 == 1) ? 1 : 0;
        if (shape != null)
            return shape(time, span);
        // The curve is stretched over the play: one of length 2 on a tween of 4 seconds is read at
        // 0.5 after 1 second.
        return curve?.evaluate(time / span * curve.length) ?? Easing.evaluate(ease, time / span);
    }

    protected void call(Action? callback)
    {
        if (callback == null)
            return;
        try
        {
            callback();
        }
        catch (Exception e)
        {
            Log.exception(e, "tween" + (target is Transform transform ? " of " + transform.sceneObject.path : ""));
        }
    }

    private void play(float seconds)
    {
        var alive = id;
        _time += seconds;
        var span = length;
        // A long frame may end several plays. With a length of 1, a time of 1.25 shows the end,
        // counts the play and goes on with 0.25 in the next.
        while (_time >= span - hair)
        {
            var over = _time - span;
            _time = span;
            showNow(true);
            if (alive != id)
                return;
            _cycle++;
            call(onStep);
            if (alive != id)
                return;
            if (loops >= 0 && _cycle >= loops)
            {
                call(onUpdate);
                if (alive == id)
                    finish();
                return;
            }
            _time = Math.Max(0, over);
            rewindForNextCycle();
            // Nothing worth showing is left of this frame, so a plain tween keeps its end value
            // until the next one.
            if (over <= hair)
            {
                _time = 0;
                call(onUpdate);
                return;
            }
        }
        showNow(true);
        if (alive == id)
            call(onUpdate);
    }

    private void showNow(bool withCallbacks)
    {
        var isBack = isYoYo && _cycle % 2 == 1;
        show(isBack ? length - _time : _time, !isBack, withCallbacks);
    }

    private void start()
    {
        if (isStarted)
            return;
        // Set before the calls, so that an onStart that jumps or completes the run doesn't start
        // it twice.
        isStarted = true;
        prepare();
        call(onStart);
    }

    private void finish()
    {
        isComplete = true;
        var alive = id;
        call(onComplete);
        // onComplete may have restarted the run, which clears isComplete; then it must live on.
        if (alive != id || !isComplete)
            return;
        // A step stays alive after its completion, because its sequence may still play it
        // backwards or again.
        if (isKept || parent != null)
            _finished?.TrySetResult();
        else
            end();
    }

    protected internal void end()
    {
        if (!isAlive)
            return;
        isAlive = false;
        // Raised before the callbacks, so handles are dead by the time onKill runs, and a second
        // end does nothing.
        id++;
        stepsEnd(false);
        call(onKill);
        _finished?.TrySetResult();
    }

    private static bool isGone(object target) =>
        target is Transform transform ? transform.sceneObject.isDestroyed : !Lifetime.exists(target);
}
