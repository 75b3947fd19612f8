/*
 * Turns the bounds of a group of cells into the outline around it. buildPath lists four sides per
 * cell, keeps those that occur once, and walks from border to border by their common corners. The
 * cells should form one connected group, as borders that the walk can't reach are left out.
 */
using System.Numerics;

namespace Velmora.Game.Match3.Matching.Hints.Outline;

/// <summary>Follows the sides that no two cells share, with one point at every cell corner.</summary>
public sealed class OutlinePathBuilder : IOutlinePathBuilder
{
    /// <summary>Corners that lie closer together are one.</summary>
    private const float TOLERANCE = 0.01f;

    public List<Vector2> buildPath(List<Rect> cellBoundsList)
    {
        var borders = new List<(Vector2 point1, Vector2 point2)>();
        foreach (var cell in cellBoundsList)
        {
            var bottomRight = new Vector2(cell.max.X, cell.min.Y);
            var topLeft = new Vector2(cell.min.X, cell.max.Y);
            borders.AddRange([(cell.min, bottomRight), (bottomRight, cell.max), (cell.max, topLeft), (topLeft, cell.min)]);
        }
        // A border always matches itself, so a count of 1 means that no neighbour has it; a shared
        // side counts 2.
        var outline = borders.FindAll(border => borders.Count(other => isSame(border, other)) == 1);

        var path = new List<Vector2>();
        if (outline.Count == 0)
            return path;
        path.Add(outline[0].point1);
        // Sides run counterclockwise. Dropping the first and leaving from its start makes the walk
        // clockwise: a unit cell gives (0,0), (0,1), (1,1), (1,0).
        outline.RemoveAt(0);
        while (outline.FindIndex(border => isSame(border.point1, path[^1]) || isSame(border.point2, path[^1])) is var next and >= 0)
        {
            var (point1, point2) = outline[next];
            outline.RemoveAt(next);
            path.Add(path.Exists(point => isSame(point, point1)) ? point2 : point1);
        }
        if (path.Count > 1 && isSame(path[0], path[^1]))
            path.RemoveAt(path.Count - 1);
        return path;
    }

    private static bool isSame((Vector2 point1, Vector2 point2) a, (Vector2 point1, Vector2 point2) b) =>
        isSame(a.point1, b.point1) && isSame(a.point2, b.point2) || isSame(a.point1, b.point2) && isSame(a.point2, b.point1);

    private static bool isSame(Vector2 a, Vector2 b) => Math.Abs(a.X - b.X) < TOLERANCE && Math.Abs(a.Y - b.Y) < TOLERANCE;
}
