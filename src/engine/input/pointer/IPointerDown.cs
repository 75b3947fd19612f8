namespace Velmora.Engine;

/// <summary>A component that is told when a finger comes down on its object or on what lies below it without an ear of its own.</summary>
public interface IPointerDown
{
    /// <summary>A finger came down.</summary>
    void onPointerDown(PointerEvent pointer);
}
