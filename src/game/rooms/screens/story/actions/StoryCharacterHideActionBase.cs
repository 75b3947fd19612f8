namespace Velmora.Game.Rooms.Screens.Story.Actions;

/// <summary>Lets a character fall silent, and finishes when that is seen or when the player taps.</summary>
public abstract class StoryCharacterHideActionBase : StoryAction
{
    [Field] private bool _waitClick;
    [Field] private bool _waitEndOfAnimation = true;

    protected abstract Task hideCharacter(StoryDialogPopup popup);

    protected Task unlessHurried(Task animation) => _waitEndOfAnimation ? animation : Task.CompletedTask;

    protected override void onEnter()
    {
        var popup = StoryDialogPopup.find();
        var hiding = hideCharacter(popup);
        if (_waitClick)
            listen(popup.dialogTouchZone.click, finish);
        else
            finishAfter(hiding);
    }
}
