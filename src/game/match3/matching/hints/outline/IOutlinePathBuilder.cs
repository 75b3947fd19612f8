using System.Numerics;

namespace Velmora.Game.Match3.Matching.Hints.Outline;

/// <summary>Finds the way around a group of cells.</summary>
public interface IOutlinePathBuilder
{
    /// <summary>The corners of the closed way, clockwise.</summary>
    List<Vector2> buildPath(List<Rect> cellBoundsList);
}
