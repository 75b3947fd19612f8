using System.Numerics;
using Velmora.Game.Core.Tasks;

namespace Velmora.Game.Match3.View.Flights;

/// <summary>What the curves of all flights have in common.</summary>
public static class FlightPaths
{
    /// <summary>A pull to the right and mostly downwards, another one each time.</summary>
    public static Vector2 pickShift() => new(World.current.looks.range(0.3f, 1.5f), World.current.looks.range(-2.3f, 0.5f));

    /// <summary>The next path sets out towards this point.</summary>
    public static void pullTowards(this Bezier bezier, Vector3 point) => bezier.firstHelpPoint = bezier.secondHelpPoint = point;

    /// <summary>Moves a place straight into the plane of the field.</summary>
    public static Vector3 flat(this Vector3 place) => place with { Z = 0 };
}
