namespace Velmora.Game.Rooms.Screens.Story.Actions;

/// <summary>Rolls the blueprint out over the room.</summary>
public sealed class ShowBlueprintAction : InstantAction
{
    protected override void act() => RoomScreens.model.runCommand("showRoomBlueprint");
}
