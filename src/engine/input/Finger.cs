using System.Numerics;

namespace Velmora.Engine;

/// <summary>A finger on the screen, or the mouse while its button is down.</summary>
public sealed class Finger
{
    /// <summary>0 for the mouse and the first finger.</summary>
    public int id { get; internal init; }

    /// <summary>Where it is, in pixels from the lower left.</summary>
    public Vector2 position { get; internal set; }

    /// <summary>Where it came down.</summary>
    public Vector2 startPosition { get; internal init; }

    /// <summary>How far it moved in this frame.</summary>
    public Vector2 movement { get; internal set; }

    /// <summary>Whether it came down in this frame.</summary>
    public bool isDownNow { get; internal set; }

    /// <summary>Whether it came up in this frame; it leaves the list after it.</summary>
    public bool isUpNow { get; internal set; }

    /// <summary>Whether the system took it away, so that it is no tap.</summary>
    public bool isCancelled { get; internal set; }

    /// <summary>How far it is from where it came down, for a screen that is 1080 high.</summary>
    public Vector2 scaledMovement => (position - startPosition) * (1080f / Screen.height);

    /// <summary>How many seconds it has been down.</summary>
    public float age => (float)(World.current.clock.realTime - startTime);

    /// <summary>Whether it came down on the interface.</summary>
    public bool startedOverInterface { get; internal set; }

    /// <summary>Whether it is over the interface now.</summary>
    public bool isOverInterface => Pointer.isOverInterface(position);

    internal double startTime { get; set; }
}
