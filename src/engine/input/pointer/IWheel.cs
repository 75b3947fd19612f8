namespace Velmora.Engine;

/// <summary>A component that is told when the wheel turns over its object.</summary>
public interface IWheel
{
    /// <summary>The wheel turned.</summary>
    void onWheel(PointerEvent pointer);
}
