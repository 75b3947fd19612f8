using System.Numerics;

namespace Velmora.Game.Match3.View.Flights;

/// <summary>
/// A pooled object that flies through points of the world. It keeps its own copy of them, so that a flight costs no memory
/// and the maker of the path can lay the next one into the same array.
/// </summary>
public abstract class PathFlight : Component
{
    /// <summary>The most points that a path can have.</summary>
    public const int PATH_POINTS = 50;

    private readonly Vector3[] _points = new Vector3[PATH_POINTS];
    private readonly float[] _reached = new float[PATH_POINTS];
    private readonly Action _switchOff;

    private int _count;
    private Tween _afterglow;

    protected PathFlight() => _switchOff = switchOff;

    protected float pathLength => _reached[_count - 1];

    /// <summary>From the first point of the path to its last.</summary>
    protected Vector3 straightWay => _points[_count - 1] - _points[0];

    /// <summary>Stands at the beginning of this path from now on.</summary>
    protected void layPath(ReadOnlySpan<Vector3> path)
    {
        _afterglow.kill();
        path.CopyTo(_points);
        _count = path.Length;
        for (var i = 1; i < _count; i++)
            _reached[i] = _reached[i - 1] + Vector3.Distance(path[i - 1], path[i]);
        transform.position = path[0];
    }

    /// <summary>Runs along the path at an even pace, unless the caller gives it an ease. The tween belongs to this component.</summary>
    protected Tween followPath(float seconds) =>
        Tween.to(this, static _ => 0f, static (flight, share) => flight.moveTo(share), 1, seconds).ease(Ease.Linear);

    /// <summary>Does nothing for a while; the caller says what comes then.</summary>
    protected Tween wait(float seconds) => Tween.to(this, static _ => 0f, static (_, _) => { }, 1, seconds);

    /// <summary>Leaves what the flight has scattered the time to fade.</summary>
    protected void switchOffAfter(float seconds)
    {
        if (sceneObject.isActive)
            _afterglow = wait(seconds).onComplete(_switchOff);
        else
            switchOff();
    }

    /// <summary>Arrives first, so that nothing is lost and nobody waits in vain, and stays off when the field is shown again.</summary>
    protected override void onDisabled()
    {
        Tween.completeAll(this);
        switchOff();
    }

    private void switchOff() => sceneObject.setActive(false);

    private void moveTo(float share)
    {
        var way = share * pathLength;
        var next = 1;
        while (next < _count - 1 && _reached[next] < way)
            next++;
        var piece = _reached[next] - _reached[next - 1];
        transform.position = Vector3.Lerp(_points[next - 1], _points[next], piece > 0 ? (way - _reached[next - 1]) / piece : 1);
    }
}
