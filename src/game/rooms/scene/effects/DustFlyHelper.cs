using System.Numerics;

namespace Velmora.Game.Rooms.Scene.Effects;

/// <summary>Places the points that bend a flight of the fairy dust.</summary>
public static class DustFlyHelper
{
    public const int PATH_COUNT = 50;

    private const float bezierVolumeDivider = 20;

    /// <summary>Half way along the longer side of the way, a little to one side or the other.</summary>
    public static Vector3 setupFirstHelpPoint(Vector3 start, Vector3 finish, float z)
    {
        var way = finish - start;
        var side = (World.current.looks.happens(0.5) ? 1 : -1) / bezierVolumeDivider;
        return Math.Abs(way.Y) < Math.Abs(way.X)
            ? new Vector3(finish.X - way.X / 2, finish.Y + Math.Abs(way.X) * side, z)
            : new Vector3(finish.X + Math.Abs(way.Y) * side, finish.Y - way.Y / 2, z);
    }

    public static Vector3 setupFirstHelpPoint_ByIndent(Vector3 start, Vector3 finish, float z, float indent) =>
        new(finish.X + (start.X < finish.X ? indent : -indent), finish.Y, z);

    public static Vector3 setupSecondHelpPoint_ByIndent(Vector3 start, Vector3 finish, float z, float indent) =>
        new(finish.X, finish.Y + (start.Y < finish.Y ? indent : -indent), z);
}
