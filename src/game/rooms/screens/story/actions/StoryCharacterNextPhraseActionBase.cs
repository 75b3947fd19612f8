namespace Velmora.Game.Rooms.Screens.Story.Actions;

/// <summary>Gives a character who is speaking the next phrase.</summary>
public abstract class StoryCharacterNextPhraseActionBase(StorySide side) : StoryCharacterPhraseAction
{
    private const float TimeToShowText = 1;

    protected override void onEnter()
    {
        var popup = StoryDialogPopup.open();
        side.goOn(popup);
        side.setPose(popup, character);
        side.setWords(popup, "", phrase);
        finishOnTapOrAfter(popup, Delay.seconds(TimeToShowText));
    }
}
