using Velmora.Game.Account.Levels;
using Velmora.Game.Account.Progress;
using Velmora.Game.App.Contexts;
using Velmora.Game.App.Scenes;
using Velmora.Game.App.Session;
using Velmora.Game.Content.Configs;
using Velmora.Game.Core.Device;
using Velmora.Game.Core.Registry;
using Velmora.Game.Core.Time;
using Velmora.Game.Core.Timers;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework;
using Velmora.Game.Events.Luck.Screens;
using Velmora.Game.Net.Api;
using Velmora.Game.Net.Screens;
using Velmora.Game.Net.Transport;
using Velmora.Game.Rooms.Scene;
using Velmora.Game.Rooms.Screens;
using Velmora.Game.Rooms.Screens.Story;
using Velmora.Game.Ui.Binding;
using Velmora.Game.Ui.Popups;
using StatusCode = Velmora.Game.Net.Transport.ClientServerAPICodes.StatusCode;

namespace Velmora.Game.Events.Luck;

/// <summary>Asks for the day's reward when the room is loaded and when the server has said to, and shows it if the room is free.</summary>
public sealed partial class DailyLuckController : IDailyLuckController, IDisposable
{
    public const string TIMER_NAME = "dailyLuckTimer";

    [InjectFromServiceLocator] private readonly IModel _model = null!;
    [InjectFromServiceLocator] private readonly ICommandSender _commandSender = null!;
    [InjectFromServiceLocator] private readonly ISceneLoader _sceneLoader = null!;
    [InjectFromServiceLocator] private readonly IDeviceIdentifierProvider _deviceIdentifierProvider = null!;
    [InjectFromServiceLocator] private readonly IConnectionChecker _connectionChecker = null!;
    [InjectFromServiceLocator] private readonly IConfigProvider _configProvider = null!;
    [InjectFromServiceLocator] private readonly ILevelProgression _levelProgression = null!;
    [InjectFromServiceLocator] private readonly IDialogMonitor _dialogMonitor = null!;
    [InjectFromServiceLocator] private readonly ITimerManager _timerManager = null!;
    [InjectFromServiceLocator] private readonly IPopupConflictsMonitor _conflictsMonitor = null!;
    [InjectFromServiceLocator] private readonly IFeatureStatusProvider _featureStatusProvider = null!;
    [InjectFromServiceLocator] private readonly IPlayerPersistenceManager _progress = null!;

    private DailyLuckContext _context = null!;
    private double _nextRequestTime = double.MinValue;
    private GetDailyLuckCommand.Response? _lastReply;
    private bool _isTimerRunning;

    /// <summary>The server tells the seconds that are left: they pass whatever becomes of the device's clock.</summary>
    private static double now => World.current.clock.passedTime;

    private static IPopupManager popups => EventStage.popups;

    private static bool isRoomQuiet => GameSession.findService<EventStage>() is { isRoomQuiet: true };

    private bool isDailyLuckUnlocked => _configProvider.getConfig<FeatureUnlockConfig>().dailySpin < _levelProgression.getLevelNumber()
        && _featureStatusProvider.isFeatureUnlocked(GameFeatures.DAILY_LUCK);

    /// <summary>There is a reward every day: a time that is further ahead can't be right.</summary>
    private bool isReadyToSendCommand => now >= _nextRequestTime || _nextRequestTime - now >= 2 * TimeUtils.SECONDS_IN_A_DAY;

    public void setTimeToNextRequest(int seconds) => _nextRequestTime = now + seconds;

    public int getCurrentDailyLuckDay() => _lastReply?.data.day ?? -1;

    public void Dispose()
    {
        _sceneLoader.onSceneLoaded -= onSceneLoaded;
        _progress.onSetPlayerData -= onProgressReplaced;
        _timerManager.tryRemoveTimer(TIMER_NAME);
    }

    [OnFieldsInjected]
    private void onInitialized()
    {
        _context = new DailyLuckContext(setupAndShowDailyLuckPopup);
        _model.registerContext(DailyLuckContext.NAME, _context);
        _sceneLoader.onSceneLoaded += onSceneLoaded;
        _progress.onSetPlayerData += onProgressReplaced;
        onSceneLoaded(_sceneLoader.currentScene);
    }

    private void onProgressReplaced(PlayerData? player) => lookAgain();

    private void onSceneLoaded(Scenes scene)
    {
        if (scene != Scenes.RoomScene)
            return;
        _conflictsMonitor.startDailLuckFlow();
        checkDailyLuckStatus();
    }

    /// <summary>
    /// The popup comes between them, as those of events do: the room's buttons would else come in first, and leave again at once.
    /// </summary>
    private static async Task doWhenCurtainsOpen(Action action)
    {
        await Delay.until(static () => popups.getPopup<SceneTransitionScreen>(false) is not { IsActiveOnScene: true, isHidingNow: false });
        action();
    }

    /// <summary>The server is asked behind the curtains, so that they needn't wait for it.</summary>
    private void checkDailyLuckStatus()
    {
        if (_connectionChecker.hasConnection && isDailyLuckUnlocked)
        {
            if (isReadyToSendCommand)
            {
                _commandSender.send(new GetDailyLuckCommand(_deviceIdentifierProvider.getDeviceId()), onStatusReceived,
                    error => doWhenCurtainsOpen(() => onStatusFailed(error)).forget());
                return;
            }
            setDailyLuckContextForRoom();
        }
        endWithoutPopup();
    }

    private void endWithoutPopup()
    {
        if (popups.getPopup<SceneTransitionScreen>(false) is { } curtains)
            curtains.waitUntilHidding(end);
        else
            end();

        void end()
        {
            _conflictsMonitor.onDailyLuckStatusUpdate(false, false);
            _conflictsMonitor.endDailLuckFlow();
        }
    }

    private void setDailyLuckContextForRoom()
    {
        var seconds = (int)Math.Round(_nextRequestTime - now);
        if (!isDailyLuckUnlocked || seconds < 1 || _isTimerRunning)
            return;
        _isTimerRunning = true;
        _timerManager.scheduleTimer(TIMER_NAME, seconds).onExpire += onTimerExpired;
    }

    private void onTimerExpired()
    {
        _isTimerRunning = false;
        _conflictsMonitor.startDailLuckFlow();
        setTimeToNextRequest(0);
        checkDailyLuckStatus();
    }

    private void onStatusReceived(string text)
    {
        var reply = _lastReply = GetDailyLuckCommand.deserialize(text);
        _context.isWaiting = reply is { status_code: StatusCode.SUCCESS, data.claimed: false };
        askAgainIn(reply.data.nextTimeToRequest);
        doWhenCurtainsOpen(showOrEnd).forget();
    }

    private void showOrEnd()
    {
        if (_context.isWaiting && isRoomQuiet)
            _dialogMonitor.ensureDialogsCompleted(setupAndShowDailyLuckPopup);
        else
            endWithoutPopup();
    }

    private void onStatusFailed(string error)
    {
        if (isRoomQuiet)
            popups.showPopup<ErrorPopup>()?.setText(error);
        popups.hideIfOpen<DailyLuckUniversalPopup>();
        endWithoutPopup();
    }

    private void askAgainIn(int seconds)
    {
        setTimeToNextRequest(seconds);
        setDailyLuckContextForRoom();
    }
}
