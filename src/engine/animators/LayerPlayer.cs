/*
 * Runs the state machine of one layer and writes the result into the animated slots. Nothing moves
 * until start or play has entered a state. Then advance splits each frame at the transitions that
 * open in it: it plays up to one, fires the clip events on the way, enters the next state with the
 * time left, and finally shows the outcome. Events run outside code that may call play or stop in
 * the middle of this, so each step compares _entries before and after.
 */
using System.Numerics;

namespace Velmora.Engine;

/// <summary>Plays the states of one layer of an animator.</summary>
internal sealed class LayerPlayer
{
    private struct Moved
    {
        internal ClipTrack? track;
        internal AnimatedSlot slot;
        internal Vector4 from;
    }

    /// <summary>
    /// Bounds a circle of transitions that open at once, which would otherwise never end the frame.
    /// </summary>
    private const int maxStepsPerFrame = 16;

    private readonly Animator _animator;
    private readonly AnimatorLayer _layer;
    /// <summary>
    /// Filled by movesOf at a state's first use; enter writes the start values of a fade into these
    /// same arrays.
    /// </summary>
    private readonly Moved[]?[] _moves;
    /// <summary>
    /// Slots that the state before moved and the present one doesn't; they go back to rest during
    /// the fade.
    /// </summary>
    private readonly List<Moved> _returning = [];
    private int _state = -1;
    private float _time;
    private float _fade;
    private float _fadeLength;
    private bool _isResting;
    /// <summary>
    /// Events at the very start of the clip are still to be fired.
    /// </summary>
    private bool _isFresh;
    /// <summary>
    /// Grows with each enter and stop, so that even entering the same state again is noticed.
    /// </summary>
    private int _entries;

    internal LayerPlayer(Animator animator, AnimatorLayer layer)
    {
        _animator = animator;
        _layer = layer;
        _moves = new Moved[]?[layer.states.Length];
    }

    internal string name => _layer.name;

    internal AnimatorState? state => _state < 0 ? null : _layer.states[_state];

    internal float time => _time;

    /// <summary>
    /// A state without a clip has length 0 and is over at once; a looping one is never over.
    /// </summary>
    internal bool isOver => state is not { clip.isLooping: true } && _time >= (state?.length ?? 0);

    /// <summary>Goes to the first state.</summary>
    internal void start()
    {
        enter(_layer.start, 0);
        show();
    }

    /// <summary>
    /// An unknown name leaves the present state untouched. Events at time 0 wait for the next
    /// advance.
    /// </summary>
    internal bool play(string name)
    {
        var to = Array.FindIndex(_layer.states, x => x.name == name);
        if (to < 0)
            return false;
        enter(to, 0);
        show();
        return true;
    }

    /// <summary>Puts back what the present state has moved and rests.</summary>
    internal void stop()
    {
        if (_state >= 0)
            foreach (var move in movesOf(_state))
                move.slot.restore(1, default);
        finishReturning();
        _state = -1;
        _entries++;
    }

    internal void advance(float seconds)
    {
        for (var step = 0; step < maxStepsPerFrame && _state >= 0; step++)
        {
            var state = _layer.states[_state];
            var way = seconds * state.speed;
            var next = nextByTime(state, way, out var opensAt);
            // At time 0.9 and speed 2, a frame of 0.1 s would go 0.2 far. A transition at 1 cuts
            // that to 0.1, which takes 0.05 s and leaves 0.05 s for the next state.
            if (next != null)
                way = opensAt - _time;
            var entries = _entries;
            play(state, way);
            // An event has entered another state or stopped the layer, and play or stop has
            // already put that on show.
            if (entries != _entries)
                return;
            seconds = next != null && state.speed > 0 ? Math.Max(0, seconds - way / state.speed) : 0;
            // With no time left the next round still plays a way of 0, which fires the new state's
            // events at time 0.
            next ??= nextByNow(state);
            if (next == null)
                break;
            take(next);
        }
        if (_state >= 0)
            show();
    }

    /// <summary>The transition that opens first while the clip plays on, without help from outside.</summary>
    private AnimatorTransition? nextByTime(AnimatorState state, float way, out float opensAt)
    {
        AnimatorTransition? first = null;
        opensAt = float.MaxValue;
        foreach (var transition in state.transitions)
        {
            // Leaves out what has conditions but no waiting time, which nextByNow handles, and
            // what lies behind or beyond this step. Of two that open at the same time, the first
            // in the list wins.
            if (transition.after <= 0 && transition.conditions.Length > 0 || transition.after < _time
                || transition.after > _time + way + 1e-5f || transition.after >= opensAt || !_animator.holds(transition))
                continue;
            first = transition;
            opensAt = transition.after;
        }
        return first;
    }

    private AnimatorTransition? nextByNow(AnimatorState state)
    {
        // Transitions from any state go before the state's own. One that leads back to the present
        // state needs a trigger, since a flag that stays set would restart it again and again.
        foreach (var transition in _layer.fromAny)
            if (_time >= transition.after && (transition.to != _state || isTriggered(transition)) && _animator.holds(transition))
                return transition;
        foreach (var transition in state.transitions)
            if (_time >= transition.after && transition.conditions.Length > 0 && _animator.holds(transition))
                return transition;
        return null;
    }

    private static bool isTriggered(AnimatorTransition transition)
    {
        foreach (var condition in transition.conditions)
            if (condition.kind == ParameterKind.Trigger)
                return true;
        return false;
    }

    private void take(AnimatorTransition transition)
    {
        _animator.consume(transition);
        enter(transition.to, transition.fade);
    }

    private void play(AnimatorState state, float way)
    {
        // The fade runs in clip time: at speed 2, a fade of 0.5 is over after 0.25 s.
        _fade += way;
        var from = _time;
        var isFirst = _isFresh;
        _isFresh = false;
        if (state.clip is not { } clip)
        {
            _time += way;
            return;
        }
        var entries = _entries;
        // A looping clip of length 0 would never use up its way in the loop below, so it is played
        // like one that ends.
        if (!clip.isLooping || clip.length <= 0)
        {
            _time = Math.Min(from + way, clip.length);
            fire(clip, from, _time, isFirst);
            return;
        }
        var left = way;
        while (entries == _entries)
        {
            // With length 1, time 0.9 and way 0.3, the first round goes to 1 and the second from 0
            // to 0.2, so events on both sides of the seam are fired.
            var to = Math.Min(clip.length, _time + left);
            left -= to - _time;
            from = _time;
            _time = to;
            fire(clip, from, to, isFirst);
            if (to < clip.length || entries != _entries)
                return;
            _time = 0;
            isFirst = true;
            if (left <= 0)
            {
                // The way ended exactly on the seam, so the events at 0 are left for the next
                // call.
                _isFresh = true;
                return;
            }
        }
    }

    private void fire(AnimationClip clip, float from, float to, bool withStart)
    {
        var entries = _entries;
        foreach (var call in clip.events)
        {
            // Relies on the events being in order of time.
            if (call.at > to + 1e-5f)
                return;
            // The start is excluded and the end included, so an event at 0.5 fires in the step
            // from 0.4 to 0.5 and not again from 0.5 to 0.6. Only a fresh start includes its own
            // time.
            if (call.at > from + 1e-5f || withStart && call.at >= from)
                call.fire(_animator.sceneObject);
            if (entries != _entries)
                return;
        }
    }

    private void enter(int to, float fade)
    {
        // Slots still on their way back from an earlier fade are put to rest before the new start
        // values are read.
        finishReturning();
        var moves = movesOf(to);
        if (_state >= 0 && _state != to)
        {
            // The copy made by "with" leaves the remembered array as it is. Slots that both states
            // move are not sent back, as the new state takes them over.
            foreach (var old in movesOf(_state))
                if (!isAmong(moves, old.slot))
                    _returning.Add(old with { from = fade > 0 ? old.slot.read() : default });
        }
        for (var i = 0; i < moves.Length; i++)
        {
            moves[i].slot.forgetLast();
            if (fade > 0)
                moves[i].from = moves[i].slot.read();
        }
        _state = to;
        _time = 0;
        _fade = 0;
        _fadeLength = fade;
        _isFresh = true;
        _isResting = false;
        _entries++;
        // Without a fade there is no way back to show, so the old slots are restored now.
        if (fade <= 0)
            finishReturning();
    }

    private void finishReturning()
    {
        foreach (var old in _returning)
            old.slot.restore(1, default);
        _returning.Clear();
    }

    private void show()
    {
        if (_isResting)
            return;
        // A fade of 0 counts as complete, which also avoids dividing by it.
        var share = _fadeLength <= 0 ? 1 : Math.Clamp(_fade / _fadeLength, 0, 1);
        var time = _layer.states[_state].clip?.shownAt(_time) ?? _time;
        // By reference, to spare a copy of the struct for each track.
        foreach (ref var move in movesOf(_state).AsSpan())
            move.slot.show(move.track!, time, share, move.from);
        // Empties the list, so the loop after it only runs while the fade lasts.
        if (share >= 1)
            finishReturning();
        foreach (var old in _returning)
            old.slot.restore(share, old.from);
        // What has come to its end is left to the code.
        _isResting = share >= 1 && isOver;
    }

    private Moved[] movesOf(int state)
    {
        if (_moves[state] is { } known)
            return known;
        var moves = new List<Moved>();
        // Tracks for which the animator has no slot are dropped here, for good, as the result is
        // kept.
        foreach (var track in _layer.states[state].clip?.tracks ?? [])
            if (_animator.slotOf(track) is { } slot)
                moves.Add(new Moved { track = track, slot = slot });
        return _moves[state] = moves.ToArray();
    }

    private static bool isAmong(Moved[] moves, AnimatedSlot slot)
    {
        foreach (var move in moves)
            if (move.slot == slot)
                return true;
        return false;
    }
}
