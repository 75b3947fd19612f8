namespace Velmora.Game.Rooms.Scene.Cameras;

/// <summary>Where the camera may go in a room. All parts of the camera share one.</summary>
public sealed class ScrollRules
{
    /// <summary>Whether the player can drag now.</summary>
    public bool isWorking;

    public bool scrollX;
    public bool scrollY;

    /// <summary>Whether a drag may pull the view beyond the bounds.</summary>
    public bool stretchOn;

    public Rect bounds;
}
