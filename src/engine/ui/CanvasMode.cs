namespace Velmora.Engine;

/// <summary>Where a canvas stands.</summary>
public enum CanvasMode
{
    /// <summary>It fills its camera and follows it.</summary>
    Camera,

    /// <summary>It fills its camera and is drawn in front of everything else.</summary>
    Overlay,

    /// <summary>It stands in the world where it was put, at the size it was given.</summary>
    World,
}
