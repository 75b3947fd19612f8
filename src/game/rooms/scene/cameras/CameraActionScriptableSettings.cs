namespace Velmora.Game.Rooms.Scene.Cameras;

/// <summary>How long the camera takes for no way at all and for the width of the screen, and how it goes.</summary>
public class CameraActionScriptableSettings : BaseScriptableSettings
{
    [Field] public float MinTime;
    [Field] public float MaxTime;
    [Field] public Ease Ease;
}
