/*
 * Turns the panel's buttons, toggles and text fields into calls on the session's services. The
 * text fields only store what was typed, booster minutes in _unlimitedMinutes and the target in
 * _level, and a later button press uses it. Commands that lead elsewhere close the open panels
 * first. Each time the panel is enabled, it reads the toggles' state anew and returns to the main
 * tab. Wiping progress goes through the confirm panel, whose answer arrives in onAnswer.
 */
using Velmora.Game.App.Session;
using Velmora.Game.Clubs.Quest;
using Velmora.Game.Core.Haptics;
using Velmora.Game.Debug.Meters;
using Velmora.Game.Economy;
using Velmora.Game.Events.Framework.Testers;
using Velmora.Game.Level.Tutorial;
using Velmora.Game.Match3.Boosters;
using Velmora.Game.Rooms.Scene;
using Velmora.Game.Ui.Popups;
using static Velmora.Game.Debug.DebugActions;

namespace Velmora.Game.Debug.Map;

/// <summary>Lets a tester change the account from the room: balances, lives, boosters, level and progress.</summary>
public sealed class MapDebugPanel : ClosablePopup
{
    private const int UNLIMITED_LIVES_MINUTES = 30;

    private static readonly PreGameBoosterTypes[] _boosters =
        [PreGameBoosterTypes.TWO_GLIDERS, PreGameBoosterTypes.ROCKET, PreGameBoosterTypes.BOMB, PreGameBoosterTypes.RAINBOW];

    /// <summary>
    /// A booster whose field was never edited has no entry and counts as 0 minutes.
    /// </summary>
    private readonly Dictionary<PreGameBoosterTypes, int> _unlimitedMinutes = [];

    [Field] private ConfirmDebugPanel _confirmPanel = null!;
    [Field] private Toggle _tutorialToggle = null!;
    [Field] private Toggle _overlayToggle = null!;
    [Field] private Toggle _vibrationToggle = null!;

    private LevelReference _level = LevelReference.first;

    public override bool movesByItself => true;

    private static ILivesManager lives => GameSession.service<ILivesManager>();

    /// <summary>
    /// Anything below one minute becomes 1 second, and the minutes are capped at a year before
    /// multiplying, so the result fits an int: 0 gives 1, 30 gives 1800, and 600000 gives 31536000.
    /// </summary>
    public static int getTimeinSec(int minutes) => minutes < 1 ? 1 : Math.Min(minutes, 365 * 24 * 60) * 60;

    public void addCoins() => give(CurrencyTypes.COINS);

    public void removeCoins() => take(CurrencyTypes.COINS);

    public void addCrystals() => give(CurrencyTypes.CRYSTALS);

    public void removeCrystals() => take(CurrencyTypes.CRYSTALS);

    public void removeLive()
    {
        // Unlimited lives end first, so that the removal acts on the plain count of lives.
        lives.resetUnlimitedLives();
        lives.removeLife();
    }

    public void removeAllLives()
    {
        lives.resetUnlimitedLives();
        lives.removeAllLives();
    }

    public void addLife() => lives.addLife();

    public void addAllLives() => lives.setLivesToMax();

    public void onUnlimitedLives() => lives.setUnlimitedLives(UNLIMITED_LIVES_MINUTES);

    public void offUnlimitedLives()
    {
        if (lives.hasMaxLives())
            lives.resetUnlimitedLives();
    }

    public void onInputGliderschanged(string text) => _unlimitedMinutes[PreGameBoosterTypes.TWO_GLIDERS] = numberOf(text);

    public void onInputRocketchanged(string text) => _unlimitedMinutes[PreGameBoosterTypes.ROCKET] = numberOf(text);

    public void onInputBombchanged(string text) => _unlimitedMinutes[PreGameBoosterTypes.BOMB] = numberOf(text);

    public void onInputRainbowchanged(string text) => _unlimitedMinutes[PreGameBoosterTypes.RAINBOW] = numberOf(text);

    public void setUnlimitedBoosters()
    {
        foreach (var type in _boosters)
            GameSession.service<IUnlimitedBoostersManager>().setUnlimitedFor(type, getTimeinSec(_unlimitedMinutes.GetValueOrDefault(type)), false);
    }

    public void resetUnlimitedBoosters()
    {
        // The 1 is in seconds, the shortest time that getTimeinSec can give, so the boosters run
        // out almost at once.
        foreach (var type in _boosters)
            GameSession.service<IUnlimitedBoostersManager>().setUnlimitedFor(type, 1, false);
    }

    public void onTutorialToggleSwitched(bool isOn) => World.current.settings.setInt(TutorialManager.ENABLED_SETTING, isOn ? 1 : 0);

    public void onOverlayToggleSwitched(bool isOn) => PerformanceOverlay.setActive(isOn);

    /// <summary>
    /// This toggle is on when vibration is muted, the reverse of the two above, where on means
    /// enabled.
    /// </summary>
    public void onVibrationToggleSwitched(bool isMuted) => GameSession.service<IHapticEffectPlayer>().setMute(isMuted);

    /// <summary>
    /// The new text is read against the last reference, and the result replaces it. Until something
    /// is typed, goToLevel uses the first level.
    /// </summary>
    public void onInputLevelChanged(string text) => _level = _level.read(text);

    public void goToLevel()
    {
        closePanels();
        // The class name is needed here, because this class's own goToLevel hides the statically
        // imported one.
        DebugActions.goToLevel(_level).forget();
    }

    public void passRoomCommand()
    {
        closePanels();
        // Without a room in the scene, or with all its items already open, nothing changes and
        // nothing is uploaded.
        if (RoomSceneManager.findInstance()?.roomDataManager is not { } room || room.areAllItemsOpened())
            return;
        room.openAllItems();
        // The upload comes after the items are opened, so that it carries the new state. Its
        // result is ignored.
        GameSession.Instance?.uploadUserData(static _ => { }, true);
    }

    public void sendQuestUpdateCommand() => GameSession.service<IQuestUpdateSender>().updateQuest(1);

    public void openEventScreens()
    {
        closePanels();
        EventDebugPanel.find()?.show();
    }

    public void openStory()
    {
        closePanels();
        DialogueDebugPanel.find()?.show();
    }

    /// <summary>
    /// Only brings up the question; the wipe itself waits for a yes in onAnswer.
    /// </summary>
    public void dropMatchGameProgress() => _confirmPanel.sceneObject.setActive(true);

    public void onBackClicked() => sceneObject.setActive(false);

    protected override void onEnabled()
    {
        base.onEnabled();
        // Paired with the removal in onDisabled. Without that, each reopening would add one more
        // handler, and a single yes would wipe several times.
        _confirmPanel.answer += onAnswer;
        _confirmPanel.sceneObject.setActive(false);
        // Set quietly, so that showing the stored state is not taken for a tester's press.
        _tutorialToggle.setQuietly(TutorialManager.areLessonsWanted);
        _overlayToggle.setQuietly(PerformanceOverlay.isActive);
        // Shown as muted while there is no session to ask.
        _vibrationToggle.setQuietly(GameSession.Instance?.vibrationMute ?? true);
        GameSession.getModel()?.getContext<DebugNavigationContext>(DebugNavigationContext.NAME)?.screenIndex = DebugScreens.MainScreen;
    }

    protected override void onDisabled()
    {
        _confirmPanel.answer -= onAnswer;
        base.onDisabled();
    }

    private static void onAnswer(bool isYes)
    {
        if (isYes)
            wipeProgress();
    }
}
