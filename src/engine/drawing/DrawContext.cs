namespace Velmora.Engine;

/// <summary>What an object hands down to all drawables below it.</summary>
public struct DrawContext
{
    internal readonly DrawOrder list;
    internal int clipNode = -1;
    internal int childrenMask = -1;

    internal DrawContext(DrawOrder list) => this.list = list;

    /// <summary>Fades everything; scopes multiply it.</summary>
    public float alpha = 1;

    /// <summary>The layer of the canvas: for drawables without a layer of their own.</summary>
    public SortingLayer sortingLayer;

    /// <summary>The order of the canvas, from which drawables without a layer of their own count.</summary>
    public int sortingOrder;

    /// <summary>Shows only what lies in a rectangle of that transform's own coordinates.</summary>
    public void clip(Transform owner, Rect rectangle) => clipNode = list.addClip(clipNode, owner, rectangle);

    /// <summary>Shows the objects below (not the scope's own) only where a drawable is opaque.</summary>
    public void maskChildren(Drawable shape) => childrenMask = list.addMask(childrenMask < 0 ? clipNode : childrenMask, shape);
}
