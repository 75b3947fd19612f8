using System.Numerics;

namespace Velmora.Engine;

/// <summary>What code asks of the layout of one element.</summary>
public static class LayoutExtensions
{
    /// <summary>Arranges this element and what it holds at once, whatever has been reported as changed.</summary>
    public static void rebuildLayout(this Transform element) => World.current.layout.rebuild(element);

    /// <summary>The size that the element's contents want, whatever size it has.</summary>
    public static Vector2 preferredSize(this Transform element)
    {
        World.current.layout.settle(element);
        World.current.layout.beginMeasuring();
        return new Vector2(preferred(element, 0), preferred(element, 1));
    }

    private static float preferred(Transform element, int axis)
    {
        var wish = Layout.measure(element, axis);
        return Math.Max(0, Math.Max(wish.min, wish.preferred));
    }
}
