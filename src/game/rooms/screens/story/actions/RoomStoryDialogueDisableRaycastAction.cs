namespace Velmora.Game.Rooms.Screens.Story.Actions;

/// <summary>Lets taps go through the dialogue to the buttons of the room.</summary>
public sealed class RoomStoryDialogueDisableRaycastAction : InstantAction
{
    protected override void act() => World.current.find<StoryDialogPopup>()?.setPopupRaycastStatus(false);
}
