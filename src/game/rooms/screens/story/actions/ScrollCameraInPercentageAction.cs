using System.Globalization;
using Velmora.Game.Rooms.Scene.Cameras;

namespace Velmora.Game.Rooms.Screens.Story.Actions;

/// <summary>Moves to a place between the left end of the room, 0, and its right end, 1.</summary>
public sealed class ScrollCameraInPercentageAction : CameraMoveAction
{
    /// <summary>A number, or the name of a variable that holds one.</summary>
    [Field] private string _value = "0.5";

    protected override void move(CameraActions camera) =>
        camera.moveTo(float.TryParse(_value, CultureInfo.InvariantCulture, out var place)
            ? place
            : machine.variablesOf(_value).getNumber(_value), time);
}
