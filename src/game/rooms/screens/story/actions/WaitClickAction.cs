namespace Velmora.Game.Rooms.Screens.Story.Actions;

/// <summary>Waits for a tap on the dialogue.</summary>
public sealed class WaitClickAction : StoryAction
{
    protected override void onEnter() => listen(StoryDialogPopup.find().dialogTouchZone.click, finish);
}
