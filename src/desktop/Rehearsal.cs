using System.Diagnostics;
using Velmora.Game.App.Platform;
using Velmora.Game.App.Scenes;
using Velmora.Game.App.Session;
using Velmora.Game.Content.Configs;
using Velmora.Game.Content.Images;
using Velmora.Game.Core.Registry;
using Velmora.Game.Level.Scene;
using Velmora.Game.Level.Tutorial;
using Velmora.Game.Level.Win;
using Velmora.Game.Lobby;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.View;
using Velmora.Game.Net.Api;
using Velmora.Game.Rooms.Scene;
using Velmora.Game.Rooms.Screens;
using Velmora.Game.Tracking;
using Velmora.Server.Content;

namespace Velmora.Desktop;

/// <summary>
/// A second game, unseen and unheard, that walks from the start through a level and
/// a first box on a thread of its own. Code costs ten times
/// as much when it runs for the first time (types, compiling, JSON contracts), and this way the player's game never pays
/// that in a frame. It has a server and files of its own, and never meets the network.
/// </summary>
public sealed class Rehearsal : ILogHandler
{
    /// <summary>Game seconds after which it gives up; it needs a third of them.</summary>
    private const double LONGEST = 150;

    /// <summary>Between them these use every way in which bonuses go off. The dearest comes first.</summary>
    private static readonly (BonusTypes bonus, BonusTypes partner)[] _bonuses =
    [
        (BonusTypes.RAINBOW, BonusTypes.RAINBOW), (BonusTypes.RAINBOW, BonusTypes.ROCKET_H), (BonusTypes.RAINBOW, BonusTypes.NONE),
        (BonusTypes.GLIDER, BonusTypes.BOMB), (BonusTypes.GLIDER, BonusTypes.GLIDER), (BonusTypes.ROCKET_V, BonusTypes.BOMB),
        (BonusTypes.BOMB, BonusTypes.BOMB),
    ];

    private static readonly string[] _furnishing =
        ["BoxButton/Buy", "Pick", "Pick", "Variant_1", "Apply", "OpenGift", "UniversalRewardPopup/Collect"];

    /// <summary>Seconds after which nobody waits for it any longer.</summary>
    private const double PATIENCE = 4;

    private readonly Stopwatch _watch = Stopwatch.StartNew();
    private readonly Lazy<ServerContent> _content = new(DesktopGame.readOwnContent);
    private readonly Lazy<EmbeddedConfigProvider> _configs = new();
    private volatile bool _hasConfigurations;
    private volatile bool _isLoaded;
    private volatile bool _knowsLogins;

    /// <summary>Whether it is through with what comes before the login, so that the player's game can follow so far.</summary>
    public bool hasConfigurations => _hasConfigurations || isLoaded;

    /// <summary>Whether it is through with what lies before the lobby, or has given up, or takes too long.</summary>
    public bool isLoaded => _isLoaded || _watch.Elapsed.TotalSeconds > PATIENCE;

    /// <summary>The first thing that went wrong, or null.</summary>
    public string? fault { get; private set; }

    /// <summary>Begins to read what it needs a moment later, since the player waits for it: for the first lines of a program.</summary>
    public void readAhead()
    {
        ThreadPool.UnsafeQueueUserWorkItem(static configs => read(configs), _configs, false);
        ThreadPool.UnsafeQueueUserWorkItem(static content => read(content), _content, false);
    }

    /// <summary>Runs it on a thread that doesn't keep the program from ending.</summary>
    public void start(string scratchFolder)
    {
        new Thread(() =>
        {
            run(scratchFolder);
            if (fault != null)
                Log.warning("[Start] The rehearsal went wrong, so that some first frames may be long: " + fault);
            // All that it built is garbage now.
            Garbage.clearAwayNow();
        })
        { IsBackground = true, Name = nameof(Rehearsal) }.Start();
    }

    /// <param name="scratchFolder">For its files; emptied before and removed afterwards.</param>
    public void run(string scratchFolder)
    {
        try
        {
            remove(scratchFolder);
            play(scratchFolder);
            remove(scratchFolder);
        }
        catch (Exception error)
        {
            // Nothing that happens here may end the player's game.
            fault ??= error.Message;
        }
        _isLoaded = true;
    }

    void ILogHandler.write(LogKind kind, string message, string? stackTrace)
    {
        if (kind is not (LogKind.Info or LogKind.Warning))
            fault ??= message;
    }

    private static void read<T>(Lazy<T> content)
    {
        try
        {
            _ = content.Value;
        }
        catch (Exception)
        {
            // The rehearsal will meet it again.
        }
    }

    private static void remove(string folder)
    {
        if (Directory.Exists(folder))
            Directory.Delete(folder, true);
    }

    private void play(string scratchFolder)
    {
        var world = new World(
            new WorldOptions { dataFolder = scratchFolder, cacheFolder = Path.Combine(scratchFolder, "cache"), isThrownAway = true });
        world.log.handler = this;
        world.settings.setInt(TermsAndConditions.ACCEPT_TERMS_AND_CONDITIONS, 1);
        world.settings.setInt(RoomStory.SETTING, 0);
        try
        {
            DesktopGame.start(world, _content);
            EmbeddedConfigProvider.expect(_configs);
            // A crash is told to every game in the process, and the report is the player's.
            CrashReports.current.capturesExceptions = false;
            GameSession.getServiceLocator().waitService<ITrackingSystem>(static tracking => tracking.disable());
            // Its clock stands still while pictures come, and it never opens the shop that they are for.
            GameSession.getServiceLocator().registerService<IImagePreloader>(new NoPreloading());
            // The player waits for the login, and not for the room.
            GameSession.getServiceLocator().registerService<ISceneLoader>(
                new LateRoom(GameSession.Instance!.sceneObject.add<SceneLoader>(), () => _knowsLogins));
            var walking = walk(world);
            while (!walking.IsCompleted && world.clock.realTime < LONGEST)
                world.frame();
            if (!walking.IsCompletedSuccessfully)
                fault ??= walking.Exception?.InnerException?.Message ?? $"it got stuck in the scene \"{SceneSwitcher.current}\"";
        }
        finally
        {
            world.quit();
            world.shutDown();
        }
    }

    private async Task walk(World world)
    {
        var services = GameSession.getServiceLocator();
        var steps = await services.awaitServiceAsync<ILoadingStepsTracker>();
        // At once, since the next frame may be a long one.
        steps.stepChanged += step =>
        {
            _hasConfigurations |= step == LoadingSteps.ConfigsReady;
            _isLoaded |= step == LoadingSteps.AuthComplete;
        };
        await reach(steps, LoadingSteps.AuthComplete);
        var isShown = reach(steps, LoadingSteps.ShowUIEnded);
        // The server knows the player now, and that login goes another way.
        var api = services.getService<IClientServerAPI>();
        api.startAuth();
        await api.ensureAuthCompleteAsync();
        _knowsLogins = true;

        await isShown;
        world.find<RootScene>()!.loadMapScene();
        await reach(steps, LoadingSteps.ConfigsAndAuthComplete);
        await Delay.seconds(1);
        world.find<RoomUIManager>()!.onPlayButtonClicked();
        await Delay.seconds(1);
        var game = world.find<GameManager>(includeInactive: true)!;
        await game.showTransitionScreenAndGotoNextLevel();
        await Delay.seconds(3);
        world.find<TutorialManager>()?.skip();
        await playLevel(new StagedPlay(game.levelController!));
        await Delay.until(() => world.find<WinPopup>() != null);
        await Delay.until(() => world.find<LevelView>() == null);
        await furnish(GameDriver.beside(world));
    }

    /// <summary>Opens the first box, which is free, up to the reward of a thing in it that comes in variants.</summary>
    private static async Task furnish(GameDriver game)
    {
        foreach (var button in _furnishing)
            await game.pressCalmly(button);
        await game.gone("UniversalRewardPopup");
    }

    private static async Task playLevel(StagedPlay play)
    {
        play.prolong();
        play.swap();
        await play.rest();
        foreach (var (bonus, partner) in _bonuses)
        {
            await play.place(bonus, partner);
            play.fire(isSwapped: true);
            await play.rest();
        }
        play.win(movesLeft: 2);
    }

    private sealed class NoPreloading : IImagePreloader
    {
        public void preload(IEnumerable<string> links, string cacheFolder)
        {
        }
    }

    /// <summary>Prepares no scene before it may.</summary>
    private sealed class LateRoom(ISceneLoader scenes, Func<bool> mayPrepare) : ISceneLoader
    {
        public event Action<Scenes> onSceneLoaded { add => scenes.onSceneLoaded += value; remove => scenes.onSceneLoaded -= value; }

        public Scenes currentScene => scenes.currentScene;

        public void loadScene(Scenes name) => scenes.loadScene(name);

        public void loadScene(Scenes name, Action complete) => scenes.loadScene(name, complete);

        public void preloadScene(Scenes name, Action complete) => prepare(name, complete).forget();

        public void activatePreloadedScene() => scenes.activatePreloadedScene();

        private async Task prepare(Scenes name, Action complete)
        {
            await Delay.until(mayPrepare);
            scenes.preloadScene(name, complete);
        }
    }

    private static async Task reach(ILoadingStepsTracker steps, LoadingSteps wanted)
    {
        var isReached = false;
        steps.stepChanged += step => isReached |= step == wanted;
        await Delay.until(() => isReached);
    }
}
