namespace Velmora.Engine;

/// <summary>One limit on what is seen: a rectangle or some shapes, within the limits of its parent.</summary>
internal struct ClipNode
{
    /// <summary>The next wider limit, or -1.</summary>
    internal int parent;

    /// <summary>How many limits lie around it.</summary>
    internal int depth;

    /// <summary>Whose rectangle it is; null for shapes.</summary>
    internal Transform? owner;

    internal Rect rectangle;

    /// <summary>Its shapes in the order's list of shapes.</summary>
    internal int firstShape;
    internal int shapeCount;

    /// <summary>Whether things show outside the shapes instead of inside.</summary>
    internal bool isOutside;
}
