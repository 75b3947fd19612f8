using System.Numerics;

namespace Velmora.Game.Core.Ui;

/// <summary>Places interface elements by what they should cover.</summary>
public static class RectTransformExtensions
{
    /// <summary>Fills the parent.</summary>
    public static Transform setFullSize(this Transform self) => place(self, Vector2.Zero, Vector2.One, new(0.5f), Vector2.Zero);

    public static Vector2 getSize(this Transform self) => self.rect.size;

    /// <summary>Changes the size around the pivot.</summary>
    public static void setSize(this Transform self, Vector2 newSize) => self.sizeDelta += newSize - self.rect.size;

    /// <summary>Covers a share of the parent from its left edge on.</summary>
    public static Transform setSizeFromLeft(this Transform self, float rate) =>
        place(self, Vector2.Zero, Vector2.UnitY, Vector2.UnitY, new(self.setFullSize().rect.width * rate, 0));

    public static Transform setSizeFromRight(this Transform self, float rate) =>
        place(self, Vector2.UnitX, Vector2.One, Vector2.One, new(self.setFullSize().rect.width * rate, 0));

    public static Transform setSizeFromTop(this Transform self, float rate) =>
        place(self, Vector2.UnitY, Vector2.One, Vector2.UnitY, new(0, self.setFullSize().rect.height * rate));

    public static Transform setSizeFromBottom(this Transform self, float rate) =>
        place(self, Vector2.Zero, Vector2.UnitX, Vector2.Zero, new(0, self.setFullSize().rect.height * rate));

    /// <summary>The distances from the anchors to the lower left and the upper right corner.</summary>
    public static void setOffset(this Transform self, float left, float top, float right, float bottom)
    {
        self.offsetMin = new(left, top);
        self.offsetMax = new(right, bottom);
    }

    /// <summary>Whether a point of the screen lies in the element.</summary>
    public static bool inScreenRect(this Transform self, Vector2 screenPos) =>
        self.sceneObject.getInParent<Canvas>()?.camera is { } camera && self.rect.contains(self.toLocal(camera.screenToWorld(screenPos)));

    /// <summary>Whether two elements overlap on the screen; touching is not enough.</summary>
    public static bool inScreenRect(this Transform self, Transform other)
    {
        var (a, b) = (self.getScreenRect(), other.getScreenRect());
        return a.max.X > b.min.X && b.max.X > a.min.X && a.max.Y > b.min.Y && b.max.Y > a.min.Y;
    }

    /// <summary>What the element covers of the screen, in pixels; empty without a camera.</summary>
    public static Rect getScreenRect(this Transform self) => self.sceneObject.getInParent<Canvas>()?.camera?.toScreen(self) ?? default;

    private static Transform place(Transform self, Vector2 anchorMin, Vector2 anchorMax, Vector2 pivot, Vector2 size)
    {
        (self.anchorMin, self.anchorMax, self.pivot) = (anchorMin, anchorMax, pivot);
        (self.sizeDelta, self.anchoredPosition) = (size, Vector2.Zero);
        return self;
    }
}
