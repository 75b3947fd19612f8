namespace Velmora.Engine;

/// <summary>A component that is told when a finger or the mouse comes over its object or anything below it.</summary>
public interface IPointerEnter
{
    /// <summary>The pointer came in.</summary>
    void onPointerEnter(PointerEvent pointer);
}
