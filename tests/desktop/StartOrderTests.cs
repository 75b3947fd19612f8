using Newtonsoft.Json.Linq;
using Velmora.Desktop;
using Velmora.Engine;
using Velmora.Game.Account.Levels;
using Velmora.Game.Account.Progress;
using Velmora.Game.App.Platform;
using Velmora.Game.App.Scenes;
using Velmora.Game.App.Session;
using Velmora.Game.Content.Configs;
using Velmora.Game.Content.Parameters;
using Velmora.Game.Core.Device;
using Velmora.Game.Core.Events;
using Velmora.Game.Core.Registry;
using Velmora.Game.Lobby;
using Velmora.Game.Rooms.Scene;
using Velmora.Game.Tracking;
using Velmora.Game.Ui.Binding;
using Xunit;

namespace Velmora.Tests.Desktop;

/// <summary>What the start does, in which order, and what it leaves alone.</summary>
public sealed class StartOrderTests
{
    private static IServiceLocator services => GameSession.getServiceLocator();

    [Theory]
    [InlineData(true, "ShowUIStarted InitSceneComponents")]
    [InlineData(false, "InitSceneComponents ShowUIStarted")]
    public void theStepsComeInOrderAndTheLobbyWaitsForTheTerms(bool hasAccepted, string middle) => GameDriver.play(async game =>
    {
        game.world.settings.setInt(TermsAndConditions.ACCEPT_TERMS_AND_CONDITIONS, hasAccepted ? 1 : 0);
        DesktopGame.start(game.world);
        var steps = new List<LoadingSteps>();
        var signs = new List<string>();
        services.waitService<ILoadingStepsTracker>(tracker => tracker.stepChanged += step =>
        {
            steps.Add(step);
            signs.Add(Model.instance.getContext<LoadingProgressContext>(LoadingProgressContext.Name)!.sign);
        });
        if (!hasAccepted)
        {
            await game.seconds(5);
            await game.tap("Accept");
        }
        await game.shown("Play");
        await game.seconds(2);
        Assert.NotNull(game.world.find("SaveProgress"));
        await game.tap("Play");
        await game.until(() => steps.Contains(LoadingSteps.PreloadedSceneActivated), "the room");
        Assert.Contains($"EnsureConfigsUpdated ConfigsReady EnsureAuthComplete AuthComplete {middle} ShowUIEnded "
            + "LoadRoomSceneStarted TransitionScreenShown PreloadedSceneActivated",
            string.Join(' ', steps.Where(static x => x != LoadingSteps.ShopInitializedSuccessfully)));
        Assert.Equal("On the way home…", signs[steps.IndexOf(LoadingSteps.TransitionScreenShown)]);
        Assert.All(signs, static sign => Assert.EndsWith("…", sign));
    });

    [Fact]
    public void aLaterConnectionLogsInBeforeItAsksForConfigurationsAndBuildsNothingAnew() => GameDriver.play(async game =>
    {
        DesktopGame.start(game.world);
        var line = LateLine.plug();
        var sessions = 0;
        services.getService<IEventManager>().addListener(GameGlobalEvents.NewSessionStarted, () => { sessions++; });
        await game.seconds(1);
        Assert.Empty(line.sent);
        var steps = new List<LoadingSteps>();
        services.getService<ILoadingStepsTracker>().stepChanged += steps.Add;
        line.refuse();
        Assert.Equal([LoadingSteps.SocketReconnection], steps);
        line.open();
        await game.shown("Accept");
        await game.seconds(1);
        Assert.Equal("getConfigs", commandOf(line.sent[0]));
        var (login, levels, wallet) =
            (commandOf(line.sent[1]), services.getService<ILevelProgression>(), Model.instance.getContext("wallet"));
        Assert.NotNull(wallet);

        line.sent.Clear();
        line.open();
        await game.seconds(1);
        Assert.Equal([login, "getConfigs"], line.sent.Select(commandOf).Where(x => x == login || x == "getConfigs"));
        Assert.Contains("getLevel", line.sent.Select(commandOf));
        Assert.Equal(2, sessions);
        Assert.True(GameSession.Instance!.isAuthProcessComplete);
        Assert.Same(levels, services.getService<ILevelProgression>());
        Assert.Same(wallet, Model.instance.getContext("wallet"));
    });

    [Fact]
    public void aNewPlayerKeepsTheLevelNumbersOfTheirStart() => GameDriver.play(async game =>
    {
        DesktopGame.start(game.world);
        services.waitService<IConfigProvider>(static configs =>
            (configs.getConfig<LevelsConfig>().levelToStartIncrease, configs.getConfig<LevelsConfig>().levelsIncreaseVal) = (1, 2));
        await game.shown("Accept");
        await game.until(static () => GameSession.Instance!.isAuthProcessComplete, "the login");
        var player = services.getService<IPlayerPersistenceManager>().player;
        Assert.Equal((1, 2, 3), (player.levelToStartIncrease, player.levelsIncreaseVal, player.currentLevel));
    });

    [Theory]
    [InlineData("comes", true)]
    [InlineData("is none", false)]
    [InlineData("fails", false)]
    public void theLobbyAppearsWhateverBecomesOfTheRoomsPicture(string picture, bool isShown) => GameDriver.play(async game =>
    {
        DesktopGame.start(game.world);
        services.registerService<IRoomBackgroundImageDownloader>(new RoomPictures(picture));
        await game.tap("Accept");
        await game.shown("Play");
        Assert.Equal(isShown ? 2 : null, game.world.find("RoomPicture")?.get<AspectFitter>()!.ratio);
    });

    [Fact]
    public void aServiceThatIsThereFirstStaysAsItIs() => GameDriver.play(async game =>
    {
        DesktopGame.start(game.world);
        var own = new GameParametersProvider().fillParameters();
        services.registerService<IGameParametersProvider>(own);
        await game.shown("Accept");
        Assert.Same(own, GameSession.getGameParams());
    });

    [Fact]
    public void aCrashReportNamesThePlayerTheLevelAndTheLastFiftyLines() => GameDriver.play(async game =>
    {
        DesktopGame.start(game.world);
        await game.tap("Accept");
        await game.shown("Play");
        for (var i = 1; i <= 51; i++)
            Log.info($"line {i}.");
        var report = CrashReports.current.describe("it broke");
        Assert.NotEqual(0, GameSession.getPlayerId());
        Assert.Contains($"playerID: {GameSession.getPlayerId()}", report);
        Assert.Contains("Level Id: 1", report);
        Assert.Contains("line 2.", report);
        Assert.DoesNotContain("line 1.", report);
        Assert.DoesNotContain(GameSession.service<IDeviceIdentifierProvider>().getDeviceId(), report);
    });

    [Theory]
    [InlineData(0, "error")]
    [InlineData(1, "info warning error")]
    public void withTheLogSwitchedOffOnlyErrorsPass(int logsEnabled, string passed) => GameDriver.play(game =>
    {
        game.expectError("error");
        game.world.settings.setInt("LogsEnabled", logsEnabled);
        GameSession.enableUnitTests();
        GameSession.createInstance();
        Log.info("info");
        Log.warning("warning");
        Log.error("error");
        Assert.Equal(passed, string.Join(' ', game.log));
        return Task.CompletedTask;
    });

    private static string commandOf(string request) => (string)JObject.Parse(request)["c"]!;

    private sealed class RoomPictures(string picture) : IRoomBackgroundImageDownloader
    {
        public void loadNextRoomImageAsync()
        {
        }

        public async Task<Texture?> loadCurrentRoomImageAsync()
        {
            await Delay.seconds(0.5f);
            return picture == "fails" ? throw new IOException("no network") : picture == "comes" ? new Texture(64, 32) : null;
        }
    }
}
