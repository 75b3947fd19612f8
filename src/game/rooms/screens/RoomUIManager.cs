using Velmora.Game.Account.Levels;
using Velmora.Game.App.Events;
using Velmora.Game.App.Registry;
using Velmora.Game.App.Session;
using Velmora.Game.Core.Constants;
using Velmora.Game.Economy.Store;
using Velmora.Game.Rooms.Scene;
using Velmora.Game.Tracking;
using Velmora.Game.Ui.Level;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Rooms.Screens;

/// <summary>The root of the room's interface. It decides when the interface makes way for a popup or a level.</summary>
public sealed class RoomUIManager : Component
{
    [Field] private Room_GUI_Manager gui = null!;
    [Field] private Room_Popup_Manager popupManager = null!;

    private IEventManager? _eventManager;
    private bool _isRoomInited;

    private static IServiceLocator services => GameSession.getServiceLocator();

    /// <summary>Whether the player has won all levels that there are.</summary>
    public static bool hasNoLevels()
    {
        var levels = services.getService<ILevelProgression>();
        return levels.getCurrentLevelId().id > levels.getMaxLevel().id;
    }

    public void onPlayButtonClicked()
    {
        if (hasNoLevels())
            showPopup<ComingSoonPopup>();
        else
            showPopup<StartLevelPopup>();
    }

    public void onRoomInited() => _isRoomInited = true;

    public void setEnable(bool status) => gui.setEnable(status);

    public T? showPopup<T>() where T : BasePopup => popupManager.showPopup<T>();

    public T? getPopup<T>() where T : BasePopup => popupManager.getPopup<T>(true);

    public void hidePopup<T>() where T : BasePopup => popupManager.hidePopup<T>();

    /// <summary>Gives the wallet bar its buttons back, which it doesn't have during a level.</summary>
    public void takeWalletBack() => gui.takeWalletBack();

    public void hideUI() => showHideUI(false);

    public void showUI() => showHideUI(true);

    protected override void onEnabled()
    {
        _isRoomInited = false;
        _eventManager = services?.getService<IEventManager>();
        _eventManager?.addListener("showPopup", onPopupShown);
        _eventManager?.addListener("allPopupsHidden", onAllPopupsHidden);
        popupManager.showFakeTopPanel += gui.showFakeTopPanel;
        popupManager.hideFakeTopPanel += gui.hideFakeTopPanel;
        popupManager.levelWillStartSoon += onLevelWillStartSoon;
    }

    protected override void onDisabled()
    {
        _eventManager?.removeListener("showPopup", onPopupShown);
        _eventManager?.removeListener("allPopupsHidden", onAllPopupsHidden);
        popupManager.showFakeTopPanel -= gui.showFakeTopPanel;
        popupManager.hideFakeTopPanel -= gui.hideFakeTopPanel;
        popupManager.levelWillStartSoon -= onLevelWillStartSoon;
    }

    protected override void onFirstFrame() => run(start());

    /// <summary>While a level is played, the room is off.</summary>
    private static bool isLevelPlayed => RoomPrefab.find() is { sceneObject.isActive: false };

    private static void showWhetherLevelsAreLeft()
    {
        if (GameSession.getModel().getContext<LevelProgressionContext>(LevelProgressionContext.NAME) is { } progression)
            progression.hasNoLevels = hasNoLevels();
    }

    private void showHideUI(bool isShown)
    {
        showWhetherLevelsAreLeft();
        if (_isRoomInited)
            gui.showHideAllUI(isShown, true);
    }

    private void onPopupShown(object? popup)
    {
        if (popupManager.getPopup<ShopPopup>(false) is not { IsActiveOnScene: true })
            hideUI();
    }

    private void onAllPopupsHidden()
    {
        if (!isLevelPlayed)
            showUI();
    }

    private void onLevelWillStartSoon() => gui.setEnable(false);

    private IEnumerator<Wait> start()
    {
        var isLevelNext = World.current.settings.getInt(ApplicationConstants.IS_LAUNCHED_FROM_LEVEL_EDITOR_KEY) == 1;
        yield return Wait.forSteps(GameSession.Instance!.ensureDataUpToDateAndInitialized());
        services.waitService<ILoadingStepsTracker>(tracker => tracker.track(LoadingSteps.ConfigsAndAuthComplete, ""));
        showWhetherLevelsAreLeft();
        gui.setEnable(true);
        if (!isLevelNext)
            yield break;
        // The wallet bar has come in by then, over the level.
        yield return Wait.seconds(1);
        gui.showHideAllUI(false, true);
    }
}
