using Velmora.Game.Account.Levels;
using Velmora.Game.App.Registry;
using Velmora.Game.App.Scenes;
using Velmora.Game.App.Session;
using Velmora.Game.Content.Levels;
using Velmora.Game.Content.Updates;
using Velmora.Game.Core.Constants;
using Velmora.Game.Core.Sound;
using Velmora.Game.Net.Api;
using Velmora.Game.Rooms.Screens;
using Velmora.Game.Tracking;
using Velmora.Game.Ui.Level;

namespace Velmora.Game.Rooms.Scene;

/// <summary>
/// The root of the room scene. It waits until the player, the configurations and the current level are there, lets the
/// room and its interface appear, and takes the player back after a level.
/// </summary>
public sealed class RoomSceneManager : Component
{
    private const string OBJECT_NAME = "SceneManager";

    private readonly RoomContextBinder _contextBinder = new();

    [Field] private SceneObject? _roomSceneCameras;
    [Field] private SceneObject? _gameView;

    /// <summary>Raised once, when the room is built and its interface answers.</summary>
    public event Action? roomInited;

    public bool isRoomInited { get; private set; }

    private static RoomUIManager uiManager => World.current.find<RoomUIManager>()!;

    private static IServiceLocator services => GameSession.getServiceLocator();

    public static RoomSceneManager? findInstance() => World.current.find(OBJECT_NAME)?.get<RoomSceneManager>();

    /// <summary>Shows the room after a level.</summary>
    public void returnToRoom()
    {
        SoundManager.instance?.playRoomSceneBackgroundMusic();
        returnToRoomWithoutShowingUI();
        uiManager.showUI();
    }

    public void returnToRoomWithoutShowingUI()
    {
        RoomPrefab.find()?.sceneObject.setActive(true);
        _gameView?.setActive(false);
        _roomSceneCameras?.setActive(true);
        uiManager.takeWalletBack();
    }

    protected override void onDisabled()
    {
        if (GameSession.getModel() is { } model)
            model.getRootContext()["insufficientFunds"] = false;
    }

    protected override void onFirstFrame() => start().forget();

    private async Task start()
    {
        var api = await services.awaitServiceAsync<IClientServerAPI>();
        await api.ensureAuthCompleteAsync();
        var configs = await services.awaitServiceAsync<IConfigMonitor>();
        await configs.ensureConfigsUpdatedAsync();
        var levels = await services.awaitServiceAsync<ILevelsMonitor>();
        levels.ensureLevelUpdated(services.getService<ILevelProgression>().getCurrentLevelId(), configsAndAuthComplete);
    }

    /// <summary>The room stands in the scene, so there is nothing to load.</summary>
    private void configsAndAuthComplete()
    {
        if (exists(this))
            onRoomInited();
    }

    private void onRoomInited()
    {
        services.waitService<ILoadingStepsTracker>(tracker => tracker.track(LoadingSteps.RoomInitialized, ""));
        isRoomInited = true;
        run(initSceneOnlyAfterRoomInited());
        GameSession.Instance?.InvokeTrackingEvent(Tracking.Tracking.ENTER_TO_ROOM);
    }

    private IEnumerator<Wait> initSceneOnlyAfterRoomInited()
    {
        yield return Wait.frame;
        roomInited?.Invoke();
        _contextBinder.init(uiManager);
        uiManager.onRoomInited();
        yield return Wait.endOfFrame;
        SoundManager.instance?.playRoomSceneBackgroundMusic();
        services.waitService<ILoadingStepsTracker>(tracker => tracker.track(LoadingSteps.SceneTransitionScreenHidden, ""));
        GameSession.Instance?.getPopupManager().hidePopup<SceneTransitionScreen>();
        yield return Wait.frame;
        if (World.current.settings.getInt(ApplicationConstants.IS_LAUNCHED_FROM_LEVEL_EDITOR_KEY) != 1)
            yield break;
        yield return Wait.frame;
        StartLevelPopup.onPlayButtonClicked?.Invoke();
        World.current.settings.setInt(ApplicationConstants.IS_LAUNCHED_FROM_LEVEL_EDITOR_KEY, 0);
    }
}
