namespace Velmora.Engine;

/// <summary>A component that is told when a finger went down and up on its object without dragging anything.</summary>
public interface IPointerClick
{
    /// <summary>The object was clicked.</summary>
    void onPointerClick(PointerEvent pointer);
}
