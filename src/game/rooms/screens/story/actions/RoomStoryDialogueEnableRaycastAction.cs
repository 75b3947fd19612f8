namespace Velmora.Game.Rooms.Screens.Story.Actions;

/// <summary>Lets the dialogue take taps again.</summary>
public sealed class RoomStoryDialogueEnableRaycastAction : InstantAction
{
    protected override void act() => StoryDialogPopup.find().setPopupRaycastStatus(true);
}
