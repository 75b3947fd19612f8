namespace Velmora.Engine;

/// <summary>What an object hands down to all drawables on it and below it.</summary>
public struct DrawContext
{
    private readonly DrawOrder _order;
    internal int group;
    internal int clipNode = -1;
    internal Drawable? childrenMask;

    internal DrawContext(DrawOrder order) => _order = order;

    /// <summary>Fades everything; scopes multiply it.</summary>
    public float alpha = 1;

    /// <summary>The layer of the canvas: for drawables without a layer of their own.</summary>
    public SortingLayer sortingLayer;

    /// <summary>The order of the canvas, from which drawables without a layer of their own count.</summary>
    public int sortingOrder;

    /// <summary>Shows only what lies in a rectangle of that transform's own coordinates.</summary>
    public void clip(Transform owner, Rect rectangle) => clipNode = _order.addClip(clipNode, owner, rectangle);

    /// <summary>Shows the objects below (not the scope's own) only where a drawable is opaque.</summary>
    public void maskChildren(Drawable shape) => childrenMask = shape;

    /// <summary>Sorts everything from here on as one thing that stands at that place among the others.</summary>
    public void beginGroup(SortingLayer layer, int order)
    {
        group = _order.addGroup(group, layer, order);
        sortingLayer = SortingLayer.DEFAULT;
        sortingOrder = 0;
    }

    /// <summary>
    /// Takes everything from here on out of all groups around it, to a place of its own
    /// in the whole world's order: for canvases that override it.
    /// </summary>
    public void standAlone(SortingLayer layer, int order)
    {
        group = 0;
        sortingLayer = layer;
        sortingOrder = order;
    }
}
