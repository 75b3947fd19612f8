namespace Velmora.Engine;

/// <summary>
/// A component that is told when a finger or the mouse leaves its object; after a release it comes behind the news of that.
/// </summary>
public interface IPointerExit
{
    /// <summary>The pointer left.</summary>
    void onPointerExit(PointerEvent pointer);
}
