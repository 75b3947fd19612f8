namespace Velmora.Game.Rooms.Screens.Story.Actions;

/// <summary>Closes the dialogue.</summary>
public sealed class StoryDialogEndAction : InstantAction
{
    protected override void act() => StoryDialogPopup.find().hideWithoutAnswer();
}
