using Velmora.Game.App.Session;
using Velmora.Game.Content.Localization;
using Velmora.Game.Rooms.Scene;

namespace Velmora.Game.Rooms.Screens.Story.Actions;

/// <summary>
/// One line of a dialogue: Oriska speaks from the left, Talvin from the right, and the other steps back. Nobody stands before the
/// new thing that the words are about. A click shows the whole line, the next goes on. A line that opens a dialogue waits until no
/// popup is in its way.
/// </summary>
public sealed class Say : StoryAction, INamesContent
{
    [Field] private StoryDialogCharacters _who;
    [Field] private string _en = "";
    [Field] private string _ru = "";

    private StoryDialogPopup? _popup;
    private Task _bringing = Task.CompletedTask;

    /// <summary>Whether a line is heard, or waits until it can be.</summary>
    public static bool isAnybodySpeaking => World.current.findAll<StoryMachine>()
        .Exists(static story => story.activeState?.actions.Exists(static action => action is Say { isRunning: true }) == true);

    public string? problem => _who == StoryDialogCharacters.None
        ? "nobody says it"
        : _en.Length == 0 || _ru.Length == 0 ? $"\"{_en}{_ru}\" needs both en and ru" : null;

    public override IEnumerable<Sprite?> pictures => [GameSession.findService<ICharactersProvider>()?.getCharacter(_who)];

    protected override void onEnter()
    {
        _popup = null;
        _bringing = Sprites.prepare(pictures);
        onFrame();
    }

    protected override void onFrame()
    {
        if (_popup == null && _bringing.IsCompleted && (RoomUIManager.isInDialogs() || WaitForCalm.isCalm))
            speak(_popup = StoryDialogPopup.open());
    }

    /// <summary>The remark about a new thing is the state that has its name.</summary>
    private bool isAboutNewThing => machine.activeState is { } state
        && StoryThings.idOf(state.name) == StoryMachine.globals.getText(RoomStory.BOUGHT_ITEM_ID);

    private void speak(StoryDialogPopup popup)
    {
        var usual = _who >= StoryDialogCharacters.Oriska_pose_1 ? StorySide.left : StorySide.right;
        var side = isAboutNewThing && popup.isBoughtThingBehind(usual) ? usual.other : usual;
        var name = _who == StoryDialogCharacters.Silhouette ? "???" : RoomScreens.translate(usual == StorySide.left ? "oriska" : "talvin");
        if (StoryDialogPopup.isComingOrShown(side.other.imageIn(popup)))
            side.other.dim(popup).forget();
        side.setPose(popup, _who);
        side.setWords(popup, name, GameSession.service<ILanguageSettings>().getLanguage() == SystemLanguage.Russian ? _ru : _en);
        side.show(popup, StorySide.TRIGGER.SIDE).forget();
        listen(popup.dialogTouchZone.click, () =>
        {
            if (!popup.completeText())
                finish();
        });
    }
}
