using System.Numerics;

namespace Velmora.Game.Ui;

/// <summary>Sizes of interface elements, and where they are on the screen.</summary>
public static class RectExtensions
{
    /// <summary>The upright rectangle of the screen that an element covers, in pixels; empty when no camera shows it.</summary>
    public static Rect getScreenRect(this Transform element) =>
        element.sceneObject.getInParent<Canvas>()?.camera is { } camera ? camera.toScreen(element) : default;

    public static Vector2 getSize(this Transform element) => element.rect.size;

    /// <summary>Gives the element a size; its pivot stays in place.</summary>
    public static void setSize(this Transform element, Vector2 size)
    {
        element.setSize(0, size.X);
        element.setSize(1, size.Y);
    }
}
