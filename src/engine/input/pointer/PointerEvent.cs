using System.Numerics;

namespace Velmora.Engine;

/// <summary>What a finger or the mouse does to an object. The same record serves a press from its beginning to its end.</summary>
public sealed class PointerEvent
{
    /// <summary>Which finger; the mouse is 0.</summary>
    public int finger { get; internal init; }

    /// <summary>Where it is, in pixels from the lower left of the screen.</summary>
    public Vector2 position { get; internal set; }

    /// <summary>Where it came down.</summary>
    public Vector2 startPosition { get; internal set; }

    /// <summary>How far it moved in the last frame, in pixels.</summary>
    public Vector2 movement { get; internal set; }

    /// <summary>How far the wheel turned.</summary>
    public Vector2 wheel { get; internal set; }

    /// <summary>Whether it is down.</summary>
    public bool isDown { get; internal set; }

    /// <summary>Whether it drags something.</summary>
    public bool isDragging { get; internal set; }

    /// <summary>What lies topmost under it; null over nothing.</summary>
    public SceneObject? touched { get; internal set; }

    /// <summary>What was pressed and will hear of the release.</summary>
    public SceneObject? pressed { get; internal set; }

    /// <summary>Whether the release will still count as a click; code may set it to false.</summary>
    public bool canClick { get; set; }

    /// <summary>The point of the world under it, as the main camera sees it.</summary>
    public Vector2 worldPosition => Camera.main?.screenToWorld(position) ?? Vector2.Zero;
}
