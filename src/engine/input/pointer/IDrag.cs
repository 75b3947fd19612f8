namespace Velmora.Engine;

/// <summary>
/// A component whose object can be dragged. A press within it turns into a drag once
/// the finger has moved far enough, and is no click then.
/// </summary>
public interface IDrag
{
    /// <summary>A finger came down that may become a drag.</summary>
    void onDragPossible(PointerEvent pointer) { }

    /// <summary>The drag begins.</summary>
    void onDragBegin(PointerEvent pointer) { }

    /// <summary>The finger has moved.</summary>
    void onDrag(PointerEvent pointer);

    /// <summary>The finger came up.</summary>
    void onDragEnd(PointerEvent pointer) { }
}
