using Velmora.Game.Account.Levels;
using Velmora.Game.App.Session;
using Velmora.Game.Content.Configs;
using Velmora.Game.Content.Levels;
using Velmora.Game.Content.Localization;
using Velmora.Game.Core.Events;
using Velmora.Game.Core.Tasks;
using Velmora.Game.Debug.Meters;
using Velmora.Game.Economy;
using Velmora.Game.Economy.Wallet;
using Velmora.Game.Events;
using Velmora.Game.Events.Framework;
using Velmora.Game.Level;
using Velmora.Game.Level.Contexts;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Rooms.Scene;
using Velmora.Game.Rooms.Screens;
using Velmora.Game.Rooms.Screens.Hud;
using Velmora.Game.Tracking;
using Velmora.Game.Tracking.State;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Level.Scene;

/// <summary>What follows a level that was won, lost or left.</summary>
public sealed partial class GameManager
{
    private LevelID? _startedLevel;

    /// <summary>Finishes a won level: back to the room, where the next one waits.</summary>
    public void tryToGoToNextLevel() => finishWonLevel().forget();

    /// <summary>Leaves the level before the first move. Nothing is lost.</summary>
    public void exitLevel()
    {
        GameSession.Instance?.InvokeTrackingEvent(Tracking.Tracking.LEVEL_EXIT, LevelExitTrackingData.create(levelController));
        _lastSight?.fadeOut();
        (levelController!.surroundings as PlayerSurroundings)?.returnStartBoosters();
        levelController.exitLevel();
        services.getService<IEventManager>().invoke(GameSceneEvents.LevelExit);
        exitToRoom();
    }

    /// <summary>Leaves the level as lost. A won one can't be lost any more.</summary>
    public void exitLevelWithFail()
    {
        if (levelController!.isWinPending || levelController.levelModel.targets?.areAllTargetsCompleted() == true)
            return;
        _exitLevelManually = true;
        levelController.levelLost();
        _exitLevelManually = false;
        levelController.howFillTheFieldDecisionMaker.rtba_Manager?.removeOneMorePlayerTry();
        GameSession.Instance!.InvokeTrackingEvent(Tracking.Tracking.LEVEL_EXIT, LevelExitTrackingData.create(levelController));
        if (isOneShotLevel)
            levels.gotoNextLevel();
        levelController.surroundings.uploadProgress().forget();
        _lastSight?.fadeOut();
        levelController.exitLevel();
        exitToRoom();
    }

    private static IGlobalEventFlowHandler eventFlows => services.getService<IGlobalEventFlowHandler>();

    private static IConfigProvider configs => services.getService<IConfigProvider>();

    /// <summary>Nobody has seen the room during a level, so that its pictures may have gone.</summary>
    private static Task waitForRoom() => RoomPrefab.find()?.preparePictures() ?? Task.CompletedTask;

    private static bool isOneShotLevel => configs.getConfig<OneShotLevelsConfig>().isOneShotLevel(levels.getCurrentLevelId());

    private async Task finishWonLevel()
    {
        refreshLevelContexts();
        _gameUIManager.hideSidePanels();
        GameSession.Instance!.InvokeTrackingEvent(Tracking.Tracking.WINFLOW_COMPLETE);
        showBalances();
        var isLevelThere = services.getService<ILevelsActualizer>().ensureLevelUpToDateAsync(levels.getCurrentLevelId());
        await Task.WhenAny(Task.WhenAll(waitForRoom(), isLevelThere), Delay.realSeconds(PlayerSurroundings.SERVER_PATIENCE));
        if (isDestroyed)
            return;
        if (levels.getMaxLevel().id >= _startedLevel!.id)
            services.getService<ILevelLoader>().load(levels.getCurrentLevelId());
        levelController!.exitLevel();
        var starts = _startsOfLevels;
        if (levels.getMaxLevel().id >= _startedLevel.id && !isSpecialLevel && !configs.getConfig<LevelsConfig>().isSpecialLevel(_startedLevel.id))
            await letEventsShowTheWin();
        // An event's own Play button can have led into the next level meanwhile.
        if (!isDestroyed && starts == _startsOfLevels)
            exitToRoom();
    }

    private async Task winPopupCurrencyAnimationsComplete()
    {
        await eventFlows.executeWinFlow();
        if (!isDestroyed)
            tryToGoToNextLevel();
    }

    /// <summary>They have the room to themselves: its buttons come back afterwards.</summary>
    private static Task letEventsShowTheWin()
    {
        RoomSceneManager.findInstance()?.returnToRoomWithoutShowingUI();
        RoomUIManager.instance?.hideUI();
        model.getContext<SceneUIContext>(SceneUIContext.NAME)?.showEventsHub();
        return eventFlows.executeReturningRoomAfterWinFlow();
    }

    private void onLevelUnavailable()
    {
        _isLevelUnavailable = true;
        levelController?.exitLevel();
        exitToRoom();
        GameSession.Instance?.getPopupManager().showPopup<ErrorPopup>()?.setText(services.getService<ILocalizationManager>().translate("levelUnavailable"));
    }

    private static void withdrawLevelPopups() => World.current.find<SimplePopupManager>()?.withdrawPopups<ILevelPopup>();

    private void onLevelFailed()
    {
        withdrawLevelPopups();
        var reported = services.getService<IEventsDataUpdater>().sendLevelLostRequests();
        if (!_exitLevelManually)
            startLoseFlow(reported).forget();
    }

    private async Task startLoseFlow(Task reported)
    {
        _gameUIManager.hideSidePanels();
        _gameUIManager.showRoomAsBackground();
        showRoom(true);
        _levelView.changeGameRootState(false);
        await services.getService<EventStage>().play(async () =>
        {
            await reported;
            if (!isSpecialLevel)
                await eventFlows.executeLoseFlow();
        });
        // No popup comes between the picture of the room and the room itself.
        if (!isDestroyed && isOneShotLevel)
            await Task.WhenAny(waitForRoom(), Delay.realSeconds(PlayerSurroundings.SERVER_PATIENCE));
        if (!isDestroyed)
            offerAnotherTry();
    }

    private void offerAnotherTry()
    {
        if (!isOneShotLevel)
        {
            if (GameSession.Instance!.getPopupManager().showPopup<FailLevelPopup>() == null)
                leaveLostLevel();
            return;
        }
        // Such a level has one try: the player goes on to the next.
        levels.gotoNextLevel();
        levelController!.surroundings.uploadProgress().forget();
        leaveLostLevel();
    }

    private void leaveLostLevel()
    {
        refreshLevelContexts();
        levelController!.exitLevel();
        exitToRoom();
    }

    private static void showBalances()
    {
        if (model.getContext<WalletContext>(WalletContext.NAME) is not { } wallet)
            return;
        wallet.setCurrencyAnimatorTrigger(CurrencyTypes.COINS, "Idle");
        foreach (var currency in Enum.GetValues<CurrencyTypes>())
            wallet.setCurrencyMeter(currency, services.getService<ICurrencyManager>().getCurrency(currency));
    }

    private static void refreshLevelContexts()
    {
        model.getContext<LevelProgressionContext>(LevelProgressionContext.NAME)?.updateCurrentLevel();
        model.getContext<LevelComplexityContext>(LevelComplexityContext.NAME)?.updateLevelData();
    }

    private void exitToRoom()
    {
        DebugOptimizationUtil.StartExitFromGame();
        withdrawLevelPopups();
        services.getService<ILevelProgressionSwitcher>().disableSpecialLevel();
        model.getContext<LevelComplexityContext>(LevelComplexityContext.NAME)?.updateLevelData();
        _gameUIManager.hideSidePanels();
        RoomSceneManager.findInstance()?.returnToRoom();
    }
}
