using Velmora.Game.App.Session;
using Velmora.Game.Content.Localization;

namespace Velmora.Game.Rooms.Screens.Story.Actions;

/// <summary>A phrase from the game's texts, said in a certain pose.</summary>
public abstract class StoryCharacterPhraseAction : StoryAction, INamesContent
{
    [Field] protected StoryDialogCharacters character;
    [Field] protected string text = "";
    [Field] protected bool localized;
    [Field] protected string localizationKey = "";
    [Field] protected bool waitClick = true;
    [Field] protected bool waitEndOfAnimation = true;

    public override IEnumerable<Sprite?> pictures => [GameSession.findService<ICharactersProvider>()?.getCharacter(character)];

    public virtual IEnumerable<string> texts => [usesKey ? localizationKey : text];

    /// <summary>Looked up each time, since the language and the player's name can change.</summary>
    protected string phrase =>
        usesKey ? GameSession.service<ILocalizationManager>().getString(localizationKey) : RoomScreens.translate(text);

    private bool usesKey => localized && localizationKey.Length > 0;

    /// <summary>A tap always finishes it; the end of its animation only where no tap is waited for.</summary>
    protected void finishOnTapOrAfter(StoryDialogPopup popup, Task animation)
    {
        listen(popup.dialogTouchZone.click, finish);
        if (!waitClick && waitEndOfAnimation)
            finishAfter(animation);
    }
}
