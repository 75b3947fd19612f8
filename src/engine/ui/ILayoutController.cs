namespace Velmora.Engine;

/// <summary>A component that gives its own object or its children their sizes and places.</summary>
internal interface ILayoutController
{
    /// <summary>Sets sizes and places along one axis: 0 across, 1 up.</summary>
    void arrange(int axis);
}
