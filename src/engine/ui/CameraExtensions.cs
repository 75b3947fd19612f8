using System.Numerics;

namespace Velmora.Engine;

/// <summary>Interface elements as a camera sees them.</summary>
public static class CameraExtensions
{
    /// <summary>The upright rectangle of the screen that an element covers, in pixels from the lower left.</summary>
    public static Rect toScreen(this Camera camera, Transform element)
    {
        var world = element.worldRect;
        Vector2 a = camera.worldToScreen(world.min), b = camera.worldToScreen(world.max);
        return Rect.fromCorners(Vector2.Min(a, b), Vector2.Max(a, b));
    }

    /// <summary>Whether a touch in the middle of an element would reach it or something in it.</summary>
    public static bool reaches(this Camera camera, Transform element) =>
        Pointer.topmost(camera.worldToScreen(element.toWorld(element.rect.center)))?.transform is { } hit && (hit == element || hit.isBelow(element));

    /// <summary>Whether a point of the screen lies in an element's rectangle, turned and mirrored ones too.</summary>
    public static bool isInside(this Camera camera, Transform element, Vector2 screenPoint) =>
        Matrix3x2.Invert(element.worldMatrix, out var inverse)
        && element.rect.contains(Vector2.Transform(camera.screenToWorld(screenPoint), inverse));
}
