/*
 * Carries one value, held as a Vector4 whatever its kind, along a straight way, a path or a fading
 * swing. The clock of the base class calls prepare at the start, which measures where the way
 * begins, where it ends and how long it takes. After that show turns each moment into a value and
 * hands it to the write delegate. When the duration is a speed, length may have to measure even
 * before the start.
 */
using System.Numerics;

namespace Velmora.Engine;

/// <summary>Brings one value from where it is to where it shall be.</summary>
internal sealed class TweenMove : TweenRun
{
    internal delegate Vector4 Read(TweenMove move);
    internal delegate void Write(TweenMove move, Vector4 value);

    private Vector4 _from;
    private Vector4 _to;
    private float _length;
    private bool _isMeasured;
    /// <summary>
    /// The last waypoint told; -1 lets the start, number 0, be told too.
    /// </summary>
    private int _waypoint = -1;

    internal object? getter;
    internal object? setter;
    internal Read? read;
    internal Write? write;
    internal Vector4 goal;
    internal Vector4? first;
    internal Axes axes;
    internal bool isRelative;
    internal float duration;
    internal bool isSpeed;
    internal Func<Vector3, TweenPath>? layPath;
    internal TweenPath? path;
    internal Axes lookAlong;
    internal int punchSwings;
    internal float punchElasticity;
    internal Action<int>? onWaypoint;

    internal override float length
    {
        get
        {
            if (!isSpeed)
                return duration;
            if (!_isMeasured)
                measure();
            return _length;
        }
    }

    internal override void clear()
    {
        base.clear();
        getter = setter = null;
        read = null;
        write = null;
        first = null;
        axes = 0;
        isRelative = isSpeed = _isMeasured = false;
        layPath = null;
        path = null;
        lookAlong = 0;
        punchSwings = 0;
        onWaypoint = null;
        _waypoint = -1;
    }

    protected override void prepare()
    {
        // A sequence has counted on the length that was measured before.
        var planned = parent != null && _isMeasured ? _length : -1;
        // Measured anew, since the value may have changed since the sequence asked. Only the old
        // length stays: 10 units at speed 5 were planned as 2 seconds, and a way grown to 15 still
        // takes 2.
        measure();
        if (planned >= 0)
            _length = planned;
    }

    protected override void rewindForNextCycle() => _waypoint = -1;

    protected override void show(float time, bool isForward, bool withCallbacks)
    {
        var share = eased(time);
        // A punch takes plain time, not the eased share. At share 1 the goal itself is handed out,
        // so no rounding is left in the end value.
        var value = path != null ? new Vector4(path.at(share), 0)
            : punchSwings > 0 ? punched(length <= 0 ? 1 : time / length)
            : share == 1 ? _to
            : _from + (_to - _from) * share;
        try
        {
            write!(this, axes == 0 ? value : mix(read!(this), value));
        }
        catch (Exception e)
        {
            Log.exception(e, "tween");
        }
        if (path != null)
            followPath(share, withCallbacks && isForward);
    }

    private void measure()
    {
        _isMeasured = true;
        _from = first ?? read?.Invoke(this) ?? Vector4.Zero;
        _to = isRelative ? _from + goal : goal;
        // Axes left alone get no way to go, so they don't count in the length at a speed.
        if (axes != 0)
            _to = mix(_from, _to);
        var way = (_to - _from).Length();
        if (layPath != null)
        {
            path = layPath(new Vector3(_from.X, _from.Y, _from.Z));
            way = path.length;
        }
        _length = !isSpeed ? duration : duration <= 0 ? 0 : way / duration;
    }

    private Vector4 mix(Vector4 untouched, Vector4 moved) => new(
        (axes & Axes.X) != 0 ? moved.X : untouched.X,
        (axes & Axes.Y) != 0 ? moved.Y : untouched.Y,
        (axes & Axes.Z) != 0 ? moved.Z : untouched.Z,
        moved.W);

    /// <summary>
    /// The goal is the reach of the swing, not a place. With 2 swings and elasticity 0.5, t = 0.25
    /// gives 0.75 of the goal, and t = 0.75 gives -0.125 of it.
    /// </summary>
    private Vector4 punched(float t)
    {
        if (t >= 1)
            return _from;
        var swing = MathF.Sin(t * punchSwings * MathF.PI);
        if (swing < 0)
            swing *= punchElasticity;
        return _from + goal * (swing * (1 - t));
    }

    private void followPath(float share, bool withCallbacks)
    {
        if (lookAlong != 0 && target is Transform transform)
        {
            var direction = path!.directionAt(share);
            if (direction.X != 0 || direction.Y != 0)
                transform.angle = MathF.Atan2(direction.Y, direction.X) * 180 / MathF.PI - (lookAlong == Axes.Y ? 90 : 0);
        }
        if (onWaypoint == null || !withCallbacks)
            return;
        var alive = id;
        // One frame may pass several waypoints, and each is told in turn; a callback that ends the
        // tween changes the id and stops the loop.
        for (var reached = path!.waypointAt(share); _waypoint < reached && alive == id;)
        {
            _waypoint++;
            try
            {
                onWaypoint(_waypoint);
            }
            catch (Exception e)
            {
                Log.exception(e, "waypoint of a tween");
            }
        }
    }
}
