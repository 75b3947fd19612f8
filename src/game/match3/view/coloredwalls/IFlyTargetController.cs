using System.Numerics;
using Velmora.Game.Match3.Targets;

namespace Velmora.Game.Match3.View.ColoredWalls;

/// <summary>Lets what counts for an element with a goal of its own fly to that element.</summary>
public interface IFlyTargetController
{
    /// <summary>
    /// Flies the icon of the goal between two places in the world. The flight can
    /// be awaited; without a time it keeps the usual speed.
    /// </summary>
    Tween start(Vector3 startPos, Vector3 endPos, Target target, float? seconds = null);
}
