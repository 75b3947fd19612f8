namespace Velmora.Engine;

/// <summary>A component that is told when the finger that pressed its object comes up, wherever it is by then.</summary>
public interface IPointerUp
{
    /// <summary>The finger came up.</summary>
    void onPointerUp(PointerEvent pointer);
}
