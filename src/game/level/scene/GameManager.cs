using Velmora.Game.Account.Levels;
using Velmora.Game.Account.Progress;
using Velmora.Game.App.Contexts;
using Velmora.Game.App.Scenes;
using Velmora.Game.App.Session;
using Velmora.Game.Content.Localization;
using Velmora.Game.Core.Constants;
using Velmora.Game.Core.Registry;
using Velmora.Game.Core.Sound;
using Velmora.Game.Debug.Meters;
using Velmora.Game.Economy;
using Velmora.Game.Economy.Lives;
using Velmora.Game.Economy.Store;
using Velmora.Game.Economy.Wallet;
using Velmora.Game.Level;
using Velmora.Game.Level.Contexts;
using Velmora.Game.Level.Tutorial;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Fill.Statistics;
using Velmora.Game.Match3.View;
using Velmora.Game.Match3.View.Effects;
using Velmora.Game.Match3.View.Messages;
using Velmora.Game.Rooms.Scene;
using Velmora.Game.Rooms.Scene.Cameras;
using Velmora.Game.Rooms.Screens;
using Velmora.Game.Rooms.Screens.Hud;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Level.Scene;

/// <summary>
/// The match-3 part of the room scene. It leads from the room into a level and back, and connects the level with the
/// screen around it.
/// </summary>
public sealed partial class GameManager : Component
{
    /// <summary>Seconds that a level may take to come from the server.</summary>
    private const double LEVEL_PATIENCE = 15;

    [Field] private GameUIManager _gameUIManager = null!;
    [Field] private LevelView _levelView = null!;
    [Field] private GoalSoundPlayer _goalSoundPlayer = null!;
    [Field] private SceneObject _gameView = null!;
    [Field] private SceneObject? _roomSceneCameras;
    [Field] private LastSight? _lastSight;

    private LevelServices? _levelServices;
    private int _startsOfLevels;
    private bool _exitLevelManually;
    private bool _isRoomPictured;
    private bool _isLevelUnavailable;
    private bool _isInitialized;

    public LevelController? levelController { get; private set; }

    private static IServiceLocator services => GameSession.getServiceLocator();

    private static ILevelProgression levels => services.getService<ILevelProgression>();

    /// <summary>Starts the current level behind the curtains, or offers lives to a player who has none.</summary>
    public async Task showTransitionScreenAndGotoNextLevel()
    {
        if (!isSpecialLevel && !services.getService<ILivesManager>().hasLives())
        {
            offerLives();
            return;
        }
        _startsOfLevels++;
        if (World.current.settings.getInt(ApplicationConstants.IS_LAUNCHED_FROM_LEVEL_EDITOR_KEY) != 0)
        {
            playNextLevel();
            return;
        }
        DebugOptimizationUtil.OnGoToLevel();
        model.getContext<LoadingProgressContext>(LoadingProgressContext.Name)?.announceLevel();
        await showTransitionScreen();
        var hasBegun = false;
        try
        {
            pictureRoom();
            await Delay.frame(FramePhase.Input);
            if (!_isInitialized)
                await wakeGameView();
            playNextLevel();
            hasBegun = await waitForField();
            await Garbage.settle();
        }
        finally
        {
            GameSession.Instance?.getPopupManager().hidePopup<SceneTransitionScreen>();
            if (!hasBegun && !_isLevelUnavailable && !isDestroyed)
                onLevelUnavailable();
        }
    }

    public void playNextLevel()
    {
        _isLevelUnavailable = false;
        // Progress from another device may have moved the player on since the last level.
        model.getContext<LevelProgressionContext>(LevelProgressionContext.NAME)?.updateCurrentLevel();
        SoundManager.instance?.playGameSceneBackgroundMusic();
        _gameView.setActive(true);
        if (model.getContext<WalletContext>(WalletContext.NAME) is { } wallet)
        {
            wallet.setAllMetersVisible(false);
            wallet.setSettingsMeterVisible(false);
        }
        model.getRootContext()["insufficientFunds"] = false;
        if (model.getContext<RoomUIContext>(RoomUIContext.NAME) is { } roomUI)
            roomUI.playButtonArrow = false;
        if (!_isRoomPictured)
            pictureRoom();
        _isRoomPictured = false;
        _gameUIManager.showRoomAsBackground();
        World.current.find<RoomUIManager>()?.hideUI();
        model.getContext<SceneUIContext>(SceneUIContext.NAME)?.showHideBlueprintButton(false);
        showRoom(false);
        _gameUIManager.hideRoomAsBackground();
        if (_isInitialized)
            levelController!.restartLevelHandler();
        else
            init();
    }

    /// <summary>Leaves the level for a room that is built anew, behind the curtains.</summary>
    public async Task loadRoomSceneWithTransitionScene()
    {
        DebugOptimizationUtil.StartExitFromGame();
        await showTransitionScreen();
        levelController?.exitLevel();
        services.getService<ISceneLoader>().loadScene(Scenes.RoomScene);
    }

    protected override void onCreated() => StartLevelPopup.onPlayButtonClicked = () => showTransitionScreenAndGotoNextLevel().forget();

    /// <summary>To close the window before the first move is to leave the level too.</summary>
    protected override void onQuitting()
    {
        if (levelController?.surroundings is not PlayerSurroundings surroundings)
            return;
        surroundings.returnStartBoosters();
        services.getService<IPlayerPersistenceManager>().save();
    }

    protected override void onDestroyed()
    {
        if (services != null!)
            _levelServices?.Dispose();
    }

    private static Ui.Binding.IModel model => GameSession.getModel();

    private static bool isSpecialLevel => services.getService<ILevelProgressionSwitcher>().isSpecial();

    /// <summary>For the field to lie on. Behind the curtains that has a frame of its own.</summary>
    private void pictureRoom()
    {
        // Where nobody looks, the room's pictures needn't be read for it.
        if (World.current.options.isLive)
            World.current.find<CameraActions>()?.makeScreenshot();
        _isRoomPictured = true;
    }

    /// <summary>The effects fill their pool, and the views make theirs when they first wake: too much for the frame that also builds the field. No view gets a frame before the level is there.</summary>
    private async Task wakeGameView()
    {
        EffectsPool.findOrCreate().createInstantCache();
        await Delay.frame(FramePhase.Input);
        await Delay.frame(FramePhase.AfterFrame);
        _gameView.setActive(true);
        await Delay.frame(FramePhase.Input);
    }

    private void init()
    {
        var surroundings = services.createWithInjection<PlayerSurroundings>();
        levelController = new LevelController(surroundings, World.current.rules) { fieldBehaviour = services.getService<IPlayerFieldBehaviourManager>() };
        sceneObject.add<LevelRunner>().levelController = levelController;
        _levelServices = new LevelServices(services, levelController);
        _levelServices.register();
        _levelView.initializeView(levelController);
        connect(levelController);
        _gameUIManager.init();
        _isInitialized = true;
        levelController.startLevel();
    }

    private void connect(LevelController level)
    {
        level.onShowPopup += onShowPopup;
        level.setLevelTargetChange += _gameUIManager.onSetLevelTargetChange;
        level.changeLevelTargetBySomeEvent += _gameUIManager.onChangeLevelTargetBySomeEvent;
        level.onLevelComplete += _gameUIManager.onLevelComplete;
        level.winFlowEnded += _gameUIManager.onWinFlowEnded;
        level.winFlowEnded += static () => RoomPrefab.find()?.preparePictures().forget();
        level.onWinFlowStarted += withdrawLevelPopups;
        level.onWinFlowStarted += _gameUIManager.onWinFlowStarted;
        level.onWinFlowStarted += static () => SoundManager.play(UISoundKeys.LEVEL_END_WIN);
        level.showComboMessage += matches => _gameUIManager.showComboMessage(matches, _levelView.getGameFieldXCenter());
        level.gameFieldFullyGenerated += _gameUIManager.onGameFieldFullyGenerated;
        level.onLevelStarted += onLevelStarted;
        level.onLevelStarted += _gameUIManager.onLevelStarted;
        level.onLevelFailed += onLevelFailed;
        level.onLevelUnavailable += onLevelUnavailable;
        new GameSceneContextBinder(level);
        _gameUIManager.getLevelController = () => level;
        _gameUIManager.connectToField(_levelView);
        _levelView.flyTargets.TargetFlyEnded += _goalSoundPlayer.play;
        level.addMovesFlyEnded += _goalSoundPlayer.play;
        _gameUIManager.leaveLostLevel += leaveLostLevel;
        _gameUIManager.restartLevel += tryAgain;
        _gameUIManager.addMoreMovesBought += level.onAddMoves;
        _gameUIManager.ommOfferPurchased += level.onOmmOfferPurchased;
        var reports = new LevelReports(level);
        _gameUIManager.restartLevel += reports.onTriedAgain;
        _gameUIManager.addMoreMovesBought += reports.onMovesBought;
        _gameUIManager.buyMoreLives += onBuyMoreLives;
        _gameUIManager.onWinPopupCurrencyAnimationsComplete += () => winPopupCurrencyAnimationsComplete().forget();
        if (World.current.find<TutorialManager>() is { } tutorial)
        {
            tutorial.attach(level);
            tutorial.onTutorialFinished += LevelReports.onTutorialFinished;
            tutorial.onStepStarted += _gameUIManager.onTutorialStepStarted;
            tutorial.onStepEnded += _gameUIManager.onTutorialStepEnded;
        }
    }

    /// <summary>Behind the curtains, where the player may. Until they close, and while someone without a life is offered some, the room stays in sight.</summary>
    private void tryAgain()
    {
        _gameUIManager.showRoomAsBackground();
        if (levelController!.surroundings.isSpecialLevel || levelController.surroundings.hasLives())
        {
            showTransitionScreenAndGotoNextLevel().forget();
            return;
        }
        levelController.restartLevelHandler();
    }

    private void showRoom(bool isShown)
    {
        _roomSceneCameras?.setActive(isShown);
        RoomPrefab.find()?.sceneObject.setActive(isShown);
    }

    private void onLevelStarted()
    {
        showRoom(false);
        _startedLevel = levels.getCurrentLevelId();
    }

    /// <summary>Whoever gets lives there goes on to the level.</summary>
    private void offerLives()
    {
        services.getService<IPurchasePointMonitor>().setState(PurchasePointType.NO_MORE_LIVES_POPUP_ROOM);
        GameSession.Instance?.getPopupManager().showPopup<MoreLivesPopup>()?.waitPopupClosing(() =>
        {
            if (!isDestroyed && services.getService<ILivesManager>().hasLives())
                showTransitionScreenAndGotoNextLevel().forget();
        });
    }

    /// <summary>The way out of a lost level opens the popup for that itself.</summary>
    private void onShowPopup(string popupName)
    {
        if (popupName != PopupNames.FAIL_POPUP)
            _gameUIManager.onShowPopup(popupName);
    }

    private void onBuyMoreLives()
    {
        var popups = GameSession.Instance!.getPopupManager();
        if (GameSession.Instance.GetLives() < 1)
            popups.showPopup<ShopPopup>();
        else
            popups.showPopup<FailLevelPopup>();
    }

    /// <summary>A level that isn't on this device yet is fetched behind the curtains.</summary>
    private async Task<bool> waitForField()
    {
        var model = levelController!.levelModel;
        var end = World.current.clock.realTime + LEVEL_PATIENCE;
        if (!model.isFieldCreated)
            await Delay.until(() => model.isFieldCreated || _isLevelUnavailable || World.current.clock.realTime > end);
        return model.isFieldCreated;
    }

    private static Task showTransitionScreen()
    {
        var shown = new TaskCompletionSource();
        var screen = GameSession.Instance?.getPopupManager().showPopup<SceneTransitionScreen>();
        if (screen == null)
            return Task.CompletedTask;
        screen.onShown = () =>
        {
            screen.onShown = null;
            shown.TrySetResult();
        };
        screen.show();
        return shown.Task;
    }
}
