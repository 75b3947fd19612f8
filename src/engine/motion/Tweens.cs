/*
 * Keeps the runs it has handed out in one list, advances the parentless ones once per Tweens
 * phase, then drops the dead ones and puts them back into two pools. takeMove and takeSequence
 * draw on those pools before making something new. A run with a parent is passed over by the loop
 * and comes back to its pool through the sequence that holds it, not by itself.
 */
namespace Velmora.Engine;

/// <summary>All tweens of a running game.</summary>
internal sealed class Tweens
{
    internal static readonly Shared<Tweens> shared = new(static () => new Tweens(World.current));

    private readonly Clock _clock;
    private readonly List<TweenRun> _all = [];
    private readonly List<TweenRun> _ended = [];
    private readonly Stack<TweenMove> _moves = new();
    private readonly Stack<TweenSequence> _sequences = new();
    /// <summary>
    /// Kept as one delegate, so that handing recycle to a sequence allocates nothing.
    /// </summary>
    private readonly Action<TweenRun> _recycle;

    private Tweens(World world)
    {
        _clock = world.clock;
        _recycle = recycle;
        world.onPhase(FramePhase.Tweens, run);
    }

    internal TweenMove takeMove() => open(_moves.TryPop(out var move) ? move : new TweenMove());

    internal TweenSequence takeSequence() => open(_sequences.TryPop(out var sequence) ? sequence : new TweenSequence());

    internal bool has(object target)
    {
        foreach (var run in _all)
            if (run is { isAlive: true, isComplete: false } && ReferenceEquals(run.target, target))
                return true;
        return false;
    }

    internal void kill(object target)
    {
        // Only what runs now: a callback may start the next motion of the same target.
        for (int i = 0, count = _all.Count; i < count; i++)
            if (ReferenceEquals(_all[i].target, target))
                _all[i].kill();
    }

    internal void complete(object target, bool withCallbacks)
    {
        for (int i = 0, count = _all.Count; i < count; i++)
            if (ReferenceEquals(_all[i].target, target))
                _all[i].complete(withCallbacks);
    }

    private T open<T>(T run) where T : TweenRun
    {
        run.open(_clock.frame);
        _all.Add(run);
        return run;
    }

    private void run()
    {
        // Callbacks may open runs meanwhile; those land behind this count and wait for the next
        // frame.
        var count = _all.Count;
        for (var i = 0; i < count; i++)
        {
            var run = _all[i];
            if (run.parent != null || !run.isAlive)
                continue;
            // A run opened earlier in this same frame advances by 0, so time that passed before it
            // existed isn't charged to it.
            if (run.isOrphan)
                run.die();
            else if (run is TweenSequence { isEmptied: true })
                run.kill();
            else
                run.advance(run.madeInFrame == _clock.frame ? 0 : run.isRealTime ? _clock.realDeltaTime : _clock.deltaTime);
        }
        sweep();
    }

    private void sweep()
    {
        // Live runs move forward in their old order: with A, dead, B the list becomes A, B, B,
        // kept is 2 and the last entry is cut.
        var kept = 0;
        for (var i = 0; i < _all.Count; i++)
        {
            var run = _all[i];
            if (run.isAlive)
                _all[kept++] = run;
            else if (run.parent == null)
                _ended.Add(run);
        }
        _all.RemoveRange(kept, _all.Count - kept);
        // Only now, since the steps of a sequence go with it and may stand behind it in the list.
        foreach (var run in _ended)
            recycle(run);
        _ended.Clear();
    }

    private void recycle(TweenRun run)
    {
        if (run is TweenSequence sequence)
        {
            // The delegate leads back here, so a nested sequence handed to it gives up its own
            // steps too.
            sequence.takeSteps(_recycle);
            sequence.clear();
            _sequences.Push(sequence);
        }
        else if (run is TweenMove move)
        {
            move.clear();
            _moves.Push(move);
        }
    }
}
