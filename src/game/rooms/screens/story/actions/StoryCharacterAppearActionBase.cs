namespace Velmora.Game.Rooms.Screens.Story.Actions;

/// <summary>Opens the dialogue if it is closed, and brings a character on.</summary>
public abstract class StoryCharacterAppearActionBase(StorySide side) : StoryCharacterPhraseAction
{
    [Field] private string _name = "";
    [Field] private StorySide.TRIGGER _direction;

    public override IEnumerable<string> texts => base.texts.Append(_name);

    protected override void onEnter()
    {
        var popup = StoryDialogPopup.open();
        side.setPose(popup, character);
        side.setWords(popup, RoomScreens.translate(_name), phrase);
        finishOnTapOrAfter(popup, side.show(popup, _direction));
        if (!waitEndOfAnimation)
            finish();
    }
}
