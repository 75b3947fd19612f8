using System.Numerics;

namespace Velmora.Engine;

/// <summary>Everything drawable in the world in the order in which it is drawn.</summary>
public sealed class DrawOrder
{
    private static readonly Shared<DrawOrder> _current = new(static () => new DrawOrder());

    /// <summary>The order of the running game.</summary>
    public static DrawOrder current => _current.value;

    /// <summary>Brings the order up to date with the world.</summary>
    public void build() { }

    /// <summary>Finds all that takes touches and is seen at a point of the screen (pixels from the lower left), the topmost first. Brings the order up to date first.</summary>
    public void findTouched(Vector2 screenPoint, List<Drawable> found) => found.Clear();

    internal int addClip(int parent, Transform owner, Rect rectangle) => parent;

    internal int addMask(int parent, Drawable shape) => parent;
}
