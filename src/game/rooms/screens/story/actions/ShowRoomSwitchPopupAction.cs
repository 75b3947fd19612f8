namespace Velmora.Game.Rooms.Screens.Story.Actions;

/// <summary>Opens the choice of rooms.</summary>
public sealed class ShowRoomSwitchPopupAction : InstantAction
{
    protected override void act() => RoomScreens.model.runCommand("showRoomSelectPopup");
}
