using System.Numerics;

namespace Velmora.Engine;

/// <summary>The motions of a transform. Each belongs to the transform: <c>Tween.killAll(transform)</c> ends them.</summary>
public static class TransformTweens
{
    /// <summary>Moves to a place in the world.</summary>
    public static Tween tweenPosition(this Transform transform, Vector3 to, float seconds) =>
        Tween.make(transform, new Vector4(to, 0), seconds, static move => new Vector4(of(move).position, 0),
            static (move, v) => of(move).position = toPoint(v));

    /// <summary>Moves to a place under the parent.</summary>
    public static Tween tweenLocalPosition(this Transform transform, Vector3 to, float seconds) =>
        Tween.make(transform, new Vector4(to, 0), seconds, static move => new Vector4(of(move).localPosition, 0),
            static (move, v) => of(move).localPosition = toPoint(v));

    /// <summary>Moves an interface element, measured from its anchors.</summary>
    public static Tween tweenAnchoredPosition(this Transform transform, Vector2 to, float seconds) =>
        Tween.make(transform, new Vector4(to, 0, 0), seconds, static move => new Vector4(of(move).anchoredPosition, 0, 0),
            static (move, v) => of(move).anchoredPosition = new Vector2(v.X, v.Y));

    /// <summary>Changes the scale.</summary>
    public static Tween tweenScale(this Transform transform, Vector3 to, float seconds) =>
        Tween.make(transform, new Vector4(to, 0), seconds, static move => new Vector4(of(move).localScale, 0),
            static (move, v) => of(move).localScale = toPoint(v));

    /// <summary>Changes the scale in all directions alike.</summary>
    public static Tween tweenScale(this Transform transform, float to, float seconds) => transform.tweenScale(new Vector3(to), seconds);

    /// <summary>Turns to angles in degrees, by their numbers: to 720 means twice around.</summary>
    public static Tween tweenRotation(this Transform transform, Vector3 to, float seconds) =>
        Tween.make(transform, new Vector4(to, 0), seconds, static move => new Vector4(of(move).localRotation, 0),
            static (move, v) => of(move).localRotation = toPoint(v));

    /// <summary>Turns in the picture's plane to an angle in degrees, by its number.</summary>
    public static Tween tweenAngle(this Transform transform, float to, float seconds) =>
        transform.tweenRotation(new Vector3(0, 0, to), seconds).only(Axes.Z);

    /// <summary>Moves through points of the world at constant speed. The present place is waypoint 0.</summary>
    public static Tween tweenPath(this Transform transform, ReadOnlySpan<Vector3> points, float seconds, PathKind kind = PathKind.Straight,
        int resolution = 10) =>
        layPath(transform.tweenPosition(default, seconds), points, kind, resolution);

    /// <summary>Moves through points under the parent at constant speed. The present place is waypoint 0.</summary>
    public static Tween tweenLocalPath(this Transform transform, ReadOnlySpan<Vector3> points, float seconds,
        PathKind kind = PathKind.Straight, int resolution = 10) =>
        layPath(transform.tweenLocalPosition(default, seconds), points, kind, resolution);

    /// <summary>
    /// Moves an interface element through points measured from its anchors, at constant speed. The present place is waypoint 0.
    /// </summary>
    public static Tween tweenAnchoredPath(
        this Transform transform, ReadOnlySpan<Vector3> points, float seconds, PathKind kind = PathKind.Straight, int resolution = 10) =>
        layPath(transform.tweenAnchoredPosition(default, seconds), points, kind, resolution);

    /// <summary>Knocks the scale out of place, from where it swings back to rest.</summary>
    /// <param name="transform">What is knocked.</param>
    /// <param name="strength">How far the first swing goes.</param>
    /// <param name="seconds">How long it swings.</param>
    /// <param name="vibrations">How often it swings.</param>
    /// <param name="elasticity">How far it swings to the other side, 0 to 1.</param>
    public static Tween tweenPunchScale(
        this Transform transform, Vector3 strength, float seconds, int vibrations = 10, float elasticity = 1)
    {
        var tween = transform.tweenScale(strength, seconds);
        tween.punch(Math.Max(1, vibrations), elasticity);
        return tween.ease(Ease.Linear);
    }

    private static Tween layPath(Tween tween, ReadOnlySpan<Vector3> points, PathKind kind, int resolution)
    {
        var copy = points.ToArray();
        tween.follow(start => new TweenPath(start, copy, kind, resolution));
        return tween;
    }

    private static Transform of(TweenMove move) => (Transform)move.target!;

    private static Vector3 toPoint(Vector4 value) => new(value.X, value.Y, value.Z);
}
