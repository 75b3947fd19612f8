using Velmora.Game.Account.Levels;
using Velmora.Game.Account.Progress;
using Velmora.Game.App.Scenes;
using Velmora.Game.App.Session;
using Velmora.Game.Content.Localization;
using Velmora.Game.Core.Constants;
using Velmora.Game.Core.Registry;
using Velmora.Game.Core.Sound;
using Velmora.Game.Core.Time;
using Velmora.Game.Economy;
using Velmora.Game.Economy.Lives;
using Velmora.Game.Economy.Store;
using Velmora.Game.Level.Contexts;
using Velmora.Game.Level.Tutorial;
using Velmora.Game.Lobby;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Fill.Statistics;
using Velmora.Game.Match3.View;
using Velmora.Game.Match3.View.Messages;
using Velmora.Game.Rooms.Scene;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Level.Scene;

/// <summary>
/// The match-3 part of the room scene. It brings the player into a level, and connects the level with the screen around it,
/// with the room that gives way to it, and with what follows its end.
/// </summary>
public sealed class GameManager : Component
{
    /// <summary>Seconds that a level may take to come from the server.</summary>
    private const double LEVEL_PATIENCE = 15;

    [Field] private GameUIManager _gameUIManager = null!;
    [Field] private LevelView _levelView = null!;
    [Field] private GoalSoundPlayer _goalSoundPlayer = null!;
    [Field] private RoomLevelSwitch _roomSwitch = null!;
    [Field] private LevelOutcome _outcome = null!;

    private LevelServices? _levelServices;
    private GameSceneContextBinder? _contexts;
    private bool _isLevelUnavailable;
    private bool _isInitialized;

    public LevelController? levelController { get; private set; }

    /// <summary>From the press on "Play" until the field is there. What was chosen for the level is in the progress meanwhile.</summary>
    public bool isLevelBeginning { get; private set; }

    /// <summary>Starts the current level behind the curtains, or offers lives to a player who has none.</summary>
    public async Task showTransitionScreenAndGotoNextLevel()
    {
        if (!isSpecialLevel && !GameSession.service<ILivesManager>().hasLives())
        {
            offerLives();
            return;
        }
        _outcome.onNextLevelBegun();
        if (World.current.settings.getInt(ApplicationConstants.IS_LAUNCHED_FROM_LEVEL_EDITOR_KEY) != 0)
        {
            playNextLevel();
            return;
        }
        DebugOptimizationUtil.OnGoToLevel();
        model.getContext<LoadingProgressContext>(LoadingProgressContext.Name)?.announceLevel();
        var hasBegun = false;
        try
        {
            isLevelBeginning = true;
            RoomLevelSwitch.closePages(isSeen: true);
            await SceneTransitionScreen.drawCurtains(lifetimeToken);
            // Some have come meanwhile, or brought back another that had led to them.
            RoomLevelSwitch.closePages(isSeen: false);
            _roomSwitch.pictureRoom();
            await Delay.picture(FramePhase.Input, lifetimeToken);
            if (!_isInitialized)
                await _roomSwitch.wakeGameView();
            playNextLevel();
            hasBegun = await waitForField();
            await Garbage.settle();
        }
        finally
        {
            isLevelBeginning = false;
            // Maintenance can take the whole scene away between any two steps, and the next one has curtains of its own.
            if (!isDestroyed)
            {
                RoomLevelSwitch.openCurtains();
                if (!hasBegun && !_isLevelUnavailable)
                    onLevelUnavailable();
            }
        }
    }

    public void playNextLevel()
    {
        _isLevelUnavailable = false;
        // Progress from another device may have moved the player on since the last level.
        model.getContext<LevelProgressionContext>(LevelProgressionContext.NAME)?.updateCurrentLevel();
        SoundManager.instance?.playGameSceneBackgroundMusic();
        _roomSwitch.showLevel();
        if (_isInitialized)
            levelController!.restartLevelHandler();
        else
            init();
    }

    /// <summary>Finishes a won level: back to the room, where the next one waits.</summary>
    public void tryToGoToNextLevel() => _outcome.finishWonLevel().forget();

    /// <summary>Leaves the level before the first move. Nothing is lost.</summary>
    public void exitLevel() => _outcome.exitLevel();

    /// <summary>Leaves the level as lost. A won one can't be lost any more.</summary>
    public void exitLevelWithFail() => _outcome.exitLevelWithFail();

    /// <summary>Leaves the level for a room that is built anew, behind the curtains.</summary>
    public async Task loadRoomSceneWithTransitionScene()
    {
        DebugOptimizationUtil.StartExitFromGame();
        await SceneTransitionScreen.drawCurtains(lifetimeToken);
        levelController?.exitLevel();
        GameSession.service<ISceneLoader>().loadScene(Scenes.RoomScene);
    }

    protected override void onCreated() => StartLevelPopup.onPlayButtonClicked = () => showTransitionScreenAndGotoNextLevel().forget();

    /// <summary>To close the window is to leave the level too. Before the first move that costs nothing, and after it the only try.</summary>
    protected override void onQuitting()
    {
        if (levelController is not { surroundings: PlayerSurroundings surroundings } level)
            return;
        surroundings.returnStake();
        if (level is { isUndecided: true, didPlayerMakeFirstMove: true })
            surroundings.endTry();
        GameSession.service<IPlayerPersistenceManager>().save();
    }

    /// <summary>The scene may be taken away at any time, as for maintenance. Before the first move that costs nothing either.</summary>
    protected override void onDestroyed()
    {
        if (GameSession.getServiceLocator() == null!)
            return;
        (levelController?.surroundings as PlayerSurroundings)?.returnStake();
        _levelServices?.Dispose();
        _contexts?.Dispose();
    }

    private static Ui.Binding.IModel model => GameSession.getModel();

    private static bool isSpecialLevel => GameSession.service<ILevelProgressionSwitcher>().isSpecial();

    private void init()
    {
        var surroundings = GameSession.getServiceLocator().createWithInjection<PlayerSurroundings>();
        levelController =
            new LevelController(surroundings, World.current.rules) { fieldBehaviour = GameSession.service<IPlayerFieldBehaviourManager>() };
        sceneObject.add<LevelRunner>().levelController = levelController;
        _levelServices = new LevelServices(GameSession.getServiceLocator(), levelController);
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
        level.onWinFlowStarted += RoomLevelSwitch.withdrawLevelPopups;
        level.onWinFlowStarted += _gameUIManager.onWinFlowStarted;
        level.onWinFlowStarted += static () => SoundManager.play(UISoundKeys.LEVEL_END_WIN);
        level.showComboMessage += matches => _gameUIManager.showComboMessage(matches, _levelView.getGameFieldXCenter());
        level.gameFieldFullyGenerated += _gameUIManager.onGameFieldFullyGenerated;
        level.onLevelStarted += () => _roomSwitch.showRoom(false);
        _outcome.follow(level);
        level.onLevelStarted += _gameUIManager.onLevelStarted;
        level.onLevelUnavailable += onLevelUnavailable;
        _contexts = new GameSceneContextBinder(level);
        _gameUIManager.getLevelController = () => level;
        _gameUIManager.connectToField(_levelView);
        _levelView.flyTargets.TargetFlyEnded += _goalSoundPlayer.play;
        level.addMovesFlyEnded += _goalSoundPlayer.play;
        _gameUIManager.leaveLostLevel += _outcome.leaveLostLevel;
        _gameUIManager.restartLevel += tryAgain;
        _gameUIManager.addMoreMovesBought += level.onAddMoves;
        _gameUIManager.ommOfferPurchased += level.onOmmOfferPurchased;
        var reports = new LevelReports(level);
        _gameUIManager.restartLevel += reports.onTriedAgain;
        _gameUIManager.addMoreMovesBought += reports.onMovesBought;
        _gameUIManager.buyMoreLives += onBuyMoreLives;
        _gameUIManager.onWinPopupCurrencyAnimationsComplete += () => _outcome.onWinShown().forget();
        if (World.current.find<TutorialManager>() is { } tutorial)
        {
            tutorial.attach(level);
            tutorial.onTutorialFinished += LevelReports.onTutorialFinished;
            tutorial.onStepStarted += _gameUIManager.onTutorialStepStarted;
            tutorial.onStepEnded += _gameUIManager.onTutorialStepEnded;
        }
    }

    /// <summary>
    /// Behind the curtains, where the player may. Until they close, and while someone
    /// without a life is offered some, the room stays in sight.
    /// </summary>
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

    /// <summary>Whoever gets lives there goes on to the level.</summary>
    private void offerLives()
    {
        GameSession.service<IPurchasePointMonitor>().setState(PurchasePointType.NO_MORE_LIVES_POPUP_ROOM);
        var offer = GameSession.Instance?.getPopupManager().showPopup<MoreLivesPopup>();
        offer?.waitPopupClosing(() =>
        {
            // Whoever has gone on to the shop stays there, even if a life has come by itself.
            if (!isDestroyed && !isLevelBeginning && offer.wasAnswered && GameSession.service<ILivesManager>().hasLives())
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
            await Delay.until(() => model.isFieldCreated || _isLevelUnavailable || World.current.clock.realTime > end, token: lifetimeToken);
        return model.isFieldCreated;
    }

    private void onLevelUnavailable()
    {
        _isLevelUnavailable = true;
        levelController?.exitLevel();
        _roomSwitch.exitToRoom();
        GameSession.Instance?.getPopupManager().showPopup<ErrorPopup>()?
            .setText(GameSession.service<ILocalizationManager>().translate("levelUnavailable"));
    }
}
