using Velmora.Engine;
using Velmora.Game.Account.Levels;
using Velmora.Game.Account.Levels.Downloads;
using Velmora.Game.Account.Progress;
using Velmora.Game.App.Session;
using Velmora.Game.Content.Localization;
using Velmora.Game.Content.Updates;
using Velmora.Game.Core.Time;
using Velmora.Game.Economy;
using Velmora.Game.Inbox;
using Velmora.Game.Match3.Model;
using Velmora.Game.Net.Api;
using Velmora.Game.Net.Transport;
using Velmora.Game.Notifications;
using Velmora.Game.Tracking;
using Velmora.Tests.Game.Tracking;
using Xunit;
using Report = Velmora.Game.Tracking.Tracking;

namespace Velmora.Tests.Game.App.Session;

public sealed class GameSessionTests : IDisposable
{
    private readonly World _world = new();

    public GameSessionTests() => GameSession.enableUnitTests();

    public void Dispose() => _world.Dispose();

    [Theory]
    [InlineData(7, 90, 0)]
    [InlineData(5, 90, 0)]
    [InlineData(4, 300, 5)]
    [InlineData(3, 90, 31)]
    [InlineData(0, 60, 121)]
    public void tellsWhenLivesAreFull(int lives, int secondsToNext, int minutes)
    {
        GameSession.getServiceLocator().registerService<ILivesManager>(new Lives(lives, secondsToNext));
        Assert.Equal(TimeSpan.FromMinutes(minutes), GameSession.Instance!.getTimeSpanToFillLives());
    }

    [Fact]
    public void reportsWaitForTheAnalytics()
    {
        var session = GameSession.Instance!;
        session.InvokeTrackingEvent(Report.COINS_SPENT, 5);
        session.InvokeTrackingEvent(Report.LOST_LIFE);
        var reports = new ReportNotes();
        session.serviceLocator.registerService<ITrackingSystem>(reports);
        session.InvokeTrackingEvent(Report.COINS_GAINED, 7);
        Assert.Equal(["COINS_SPENT 5", "LOST_LIFE ", "COINS_GAINED 7"], reports.all);
    }

    [Fact]
    public void whoLeavesIsSavedAndRemindedAndWhoReturnsIsNot()
    {
        var calls = new List<string>();
        var isKnown = false;
        var services = GameSession.getServiceLocator();
        services.registerService(CallNotes.create<IClientServerAPI>(calls, _ => isKnown));
        services.registerService(CallNotes.create<IPushNotificationsManager>(calls));
        services.registerService(CallNotes.create<IPlayerPersistenceManager>(calls));
        services.registerService(CallNotes.create<IInboxMessagesStorage>(calls));
        services.registerService(CallNotes.create<ISocketConnectionProvider>(calls));
        services.registerService<ILivesManager>(new Lives(4, 300));

        _world.setPaused(true);
        _world.setPaused(false);
        Assert.Equal(["IPushNotificationsManager.cancelNotifications", "IPushNotificationsManager.cancelNotifications"], calls);
        calls.Clear();
        isKnown = true;
        _world.setPaused(true);
        Assert.Equal(["IPushNotificationsManager.cancelNotifications", "IPlayerPersistenceManager.save", "IInboxMessagesStorage.save",
            "IPushNotificationsManager.scheduleNotifications 00:05:00"], calls);

        _world.quit();
        _world.shutDown();
        Assert.Contains("ISocketConnectionProvider.disconnectSocket", calls);
    }

    [Fact]
    public void aLevelIsReadyOnceLoginConfigurationsAndItsDownloadHaveEnded()
    {
        var isLoggedIn = false;
        var level = new TaskCompletionSource();
        var configs = new ConfigMonitor();
        var services = GameSession.getServiceLocator();
        services.registerService(CallNotes.create<IClientServerAPI>([], _ => isLoggedIn));
        services.registerService<IConfigMonitor>(configs);
        services.registerService(CallNotes.create<ILevelProgression>([], static _ => new LevelID(3, 1)));
        services.registerService(CallNotes.create<ILevelsActualizer>([], _ => level.Task));
        var waiting = GameSession.Instance!.ensureDataUpToDateAndInitialized();
        Assert.True(waiting.MoveNext());
        isLoggedIn = true;
        Assert.True(waiting.MoveNext());
        configs.configsUpdated();
        Assert.True(waiting.MoveNext());
        level.SetResult();
        Assert.False(waiting.MoveNext());
    }

    [Fact]
    public void anUploadSaysWhenItWasMade()
    {
        var calls = new List<string>();
        var player = new PlayerData { uploadDataTime = 5 };
        var services = GameSession.getServiceLocator();
        services.registerService(CallNotes.create<IClientServerAPI>(calls));
        services.registerService(CallNotes.create<IPlayerPersistenceManager>(calls, _ => player));
        services.registerService<ILanguageSettings>(new LanguageSettings());
        GameSession.Instance!.uploadUserData(static _ => { }, true);
        Assert.Equal(TimeUtils.getUnixTimestamp(), player.uploadDataTime);

        services.registerService<IServerTimestampHolder>(new ServerTimestampHolder { timestamp = 70 });
        GameSession.Instance.uploadUserData(static _ => { }, true);
        Assert.Equal(70, player.uploadDataTime);
        Assert.Equal(["IClientServerAPI.startUploadDataFlow True", "IClientServerAPI.startUploadDataFlow True"], calls);
    }

    [Fact]
    public void aSecondSessionLeavesNoTrace()
    {
        var session = GameSession.Instance!;
        var services = session.serviceLocator;
        var second = new SceneObject("second").add<GameSession>();
        _world.frame();
        Assert.True(second.isDestroyed);
        Assert.Same(session, GameSession.Instance);
        Assert.Same(services, GameSession.getServiceLocator());
        Assert.False(GameSession.isInstanceDestroying);
    }

    [Fact]
    public void startsAnewAfterItsEnd()
    {
        var first = GameSession.Instance;
        var service = new Disposed();
        GameSession.getServiceLocator().registerService(service);
        GameSession.destroyInstance();
        Assert.True(service.isDisposed);
        Assert.NotSame(first, GameSession.Instance);
        Assert.False(GameSession.getServiceLocator().hasService<Disposed>());
    }

    private sealed class Disposed : IDisposable
    {
        public bool isDisposed { get; private set; }

        public void Dispose() => isDisposed = true;
    }

    private sealed class Lives(int count, int secondsToNext) : ILivesManager
    {
        public event Action<int, int>? onLivesChanged { add { } remove { } }
        public event Action<(int currentLives, int currentSeconds, int unlimitedLivesSeconds)>? onLivesChangedToMax { add { } remove { } }
        public event Action<int>? onLifeLost { add { } remove { } }
        public event Action<bool>? onUnlimitedModeChanged { add { } remove { } }

        public int lives => count;
        public int getLives() => count;
        public int getSecondsToNewLife() => secondsToNext;
        public int getSecondsToRegenerateLife() => 1800;
        public int getUnlimitedLivesSeconds() => -1;
        public bool areLivesUnlimited() => false;
        public bool hasLives() => count > 0;
        public bool hasMaxLives() => count >= 5;
        public void start() { }
        public void setDefaultValues() { }
        public void removeLife() { }
        public void removeAllLives() { }
        public void addLife() { }
        public void addLives(int amount) { }
        public void update(float df) { }
        public void onBecameActive() { }
        public void setLivesToMax() { }
        public void setUnlimitedLives(int minutes) { }
        public void resetUnlimitedLives() { }
    }
}
