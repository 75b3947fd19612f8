using Velmora.Game.Match3.Model;
using Velmora.Game.Rooms.Scene.Cameras;

namespace Velmora.Game.Rooms.Screens.Story.Actions;

/// <summary>Moves to the left or the right end of the room.</summary>
public sealed class ScrollCameraAction : CameraMoveAction, INamesContent
{
    [Field] private Directions _direction = Directions.LEFT;

    public string? problem => _direction is Directions.LEFT or Directions.RIGHT ? null : "the camera moves only LEFT or RIGHT";

    protected override void move(CameraActions camera) => camera.moveTo(_direction, time);
}
