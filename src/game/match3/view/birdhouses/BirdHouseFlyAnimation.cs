using System.Numerics;
using Velmora.Game.Core.Tasks;
using Velmora.Game.Match3.View.Flights;

namespace Velmora.Game.Match3.View.BirdHouses;

/// <summary>The way of a bird, and how long it takes.</summary>
public sealed class BirdHouseFlyAnimation
{
    /// <summary>World units a second, counted along the straight line.</summary>
    public const float SPEED = 5;

    private readonly Vector2 _midpoint_offest = new(0, 2);
    private readonly Vector3[] _path = new Vector3[PathFlight.PATH_POINTS];

    /// <summary>An arc through the point above the middle of the way. It holds until the next one is asked for.</summary>
    public ReadOnlySpan<Vector3> getPath(Vector3 startPosition, Vector3 endPosition)
    {
        var (start, end) = (startPosition.AsVector2(), endPosition.AsVector2());
        // Such a curve gets half as far as the point that pulls at it.
        var pull = (start + end) / 2 + 2 * _midpoint_offest;
        for (var i = 0; i < _path.Length; i++)
            _path[i] = new Vector3(Bezier.calculateQuadraticBezierPoint(i / (_path.Length - 1f), start, pull, end), 0);
        return _path;
    }

    public float getDuration(Vector3 startPosition, Vector3 endPosition) => (endPosition - startPosition).flat().Length() / SPEED;
}
