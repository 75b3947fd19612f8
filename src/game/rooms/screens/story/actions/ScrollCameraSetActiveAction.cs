namespace Velmora.Game.Rooms.Screens.Story.Actions;

/// <summary>Lets the player drag the room, or not.</summary>
public sealed class ScrollCameraSetActiveAction : InstantAction
{
    [Field] private bool _enabled = true;

    protected override void act() => RoomScreens.camera?.setScrollEnabled(_enabled);
}
