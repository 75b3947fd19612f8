namespace Velmora.Engine;

/// <summary>Changes how its object and everything below are drawn: a fade, a clipping rectangle, a canvas with its own order.</summary>
public abstract class DrawScope : Component
{
    /// <summary>Called while the drawing order is built, before its object's own drawables are taken.</summary>
    protected internal abstract void enter(ref DrawContext context);
}
