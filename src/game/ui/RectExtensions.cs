using System.Numerics;

namespace Velmora.Game.Ui;

/// <summary>Where touches fall.</summary>
public static class RectExtensions
{
    /// <summary>Whether a point lies inside. Neighbours share an edge: it belongs to the one right or above.</summary>
    public static bool holds(this Rect rect, Vector2 point) =>
        point.X >= rect.x && point.X < rect.max.X && point.Y >= rect.y && point.Y < rect.max.Y;
}
