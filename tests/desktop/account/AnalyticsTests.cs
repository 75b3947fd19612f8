using System.Net;
using Newtonsoft.Json.Linq;
using Velmora.Engine;
using Velmora.Game.App.Session;
using Velmora.Game.Content.Configs;
using Velmora.Game.Economy;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.View;
using Velmora.Game.Net.Api;
using Velmora.Game.Net.Screens;
using Velmora.Game.Net.Transport;
using Velmora.Game.Rooms.Screens.Selection;
using Velmora.Game.Tracking;
using Velmora.Game.Tracking.Firebase;
using Velmora.Game.Tracking.Upload;
using Velmora.Server.Commands.Rooms;
using Velmora.Server.Local;
using Velmora.Tests.Desktop.Events;
using Xunit;
using static Velmora.Tests.Desktop.Account.Installations;
using Report = Velmora.Game.Tracking.Tracking;

namespace Velmora.Tests.Desktop.Account;

public sealed class AnalyticsTests : IDisposable
{
    private readonly Installations _world = new();

    public void Dispose() => _world.Dispose();

    [Fact]
    public void playedLevelsCanBeReadFromTheServersStore() => _world.sit("home", async game =>
    {
        var coins = get<ICurrencyManager>().getCurrency(CurrencyTypes.COINS);
        await RoomGame.enterLevel(game);
        var (moves, goal) = (RoomGame.level.levelHistory.countOfMoves, RoomGame.level.levelModel.targets!.levelTargets[0].limitCount);
        await RoomGame.swipe(game);
        var left = RoomGame.level.levelModel.targets.levelTargets[0].getTargetCount();
        await RoomGame.leave(game);
        await game.tap("Leave");
        await game.gone("LevelView");
        await game.gone("SceneTransitionScreen");

        var exit = Assert.Single(await _world.stored(game, TrackingEventType.LEVEL));
        Assert.Equal((1, 3, moves, moves - 1, 1), (number(exit, "index"), number(exit, "levelStatus"), number(exit, "movesLimit"),
            number(exit, "movesLeft"), number(exit, "roomId")));
        Assert.Equal((goal, left, coins), (number(exit, "target1.initialAmount"), number(exit, "target1.currentAmount"),
            number(exit, "inventory.coins")));
        Assert.Equal(["0.25", "0.5", "0.75"], ((JObject)exit["targetsProgression"]!).Properties()
            .Select(static checkpoint => checkpoint.Name));
        Assert.Null(exit["target3"]);
        Assert.Matches("^[0-9a-f]{40}$", (string)exit["commit"]!);
        Assert.True(number(exit, "playTime") > 0 && number(exit, "sessionId") > 0, exit.ToString());

        await RoomGame.enterLevel(game);
        await RoomGame.win(game);
        await game.until(static () => World.current.find<LevelView>() == null, "the room", 60);
        var win = (await _world.stored(game, TrackingEventType.LEVEL)).Skip(1).Single();
        Assert.Equal((1, 1, 0, 100), (number(win, "index"), number(win, "levelStatus"), number(win, "target1.currentAmount"),
            number(win, "target1Percentage")));

        // A later gain of nothing must not name the level's coins again.
        GameSession.Instance!.InvokeTrackingEvent(Report.CURRENCY_GAINED_SOURCE, CurrencyGainedSource.SHOP);
        var gain = Assert.Single(await _world.stored(game, TrackingEventType.COINS_GAINED));
        var balance = get<ICurrencyManager>().getCurrency(CurrencyTypes.COINS);
        Assert.Equal((balance - coins, balance, 5), (number(gain, "coinsGained"), number(gain, "coinsBalance"), number(gain, "source")));
        Assert.Equal([1, 45],
            (await _world.stored(game, TrackingEventType.PROGRESSION)).Select(static mark => number(mark, "triggerpoint")));
        Assert.Single(await _world.stored(game, TrackingEventType.LIVES_CHANGED), static lives => number(lives, "livesSpent") == 1);
        Assert.False(TrackingSystem.Instance!.container.livesData.hasValuesToTrack());
        Assert.Single(await _world.stored(game, TrackingEventType.DEVICE_INFO));

        // The server won't name the session again.
        var session = TrackingSystem.Instance.getSessionId();
        TrackingSystem.Instance.resetData();
        Assert.Equal(session, TrackingSystem.Instance.getSessionId());
    });

    [Fact]
    public void boxesAndRatingsOfRoomsReachTheServerAndALevelThatWasQuitCountsOnceAsLeft()
    {
        _world.sit("home", async game =>
        {
            await Furnishing.goToRoom(game, 2);
            Furnishing.purse.add(CurrencyTypes.COINS, 5000);
            await Furnishing.buyBox(game);
            var box = Assert.Single(await _world.stored(game, TrackingEventType.ROOM_PROGRESSION));
            Assert.Equal((2, 1, 1), (number(box, "roomId"), number(box, "openedBoxes"), number(box, "levelId")));
            Assert.True(number(box, "totalBoxes") > 1 && number(box, "assetId") > 0, box.ToString());
            Assert.Contains(await _world.stored(game, TrackingEventType.PROGRESSION), static mark => number(mark, "triggerpoint") == 30);

            GameSession.Instance!.InvokeTrackingEvent(Report.ROOM_RATE, (2, 4));
            await _world.stored(game, TrackingEventType.ROOM_RATE);
            Assert.Equal(
                4, number(_world.server.actFor("", static request => new RoomRatings(request.database).ofAll()), "rooms[0].rating"));
        });
        _world.sit("away", RoomGame.enterLevel);
        for (var start = 0; start < 2; start++)
            _world.sit("away",
                async game => Assert.Equal(3, number(Assert.Single(await _world.stored(game, TrackingEventType.LEVEL)), "levelStatus")));
    }

    [Fact]
    public void theFirstRoomThatAPlayerChoosesIsReportedWithThoseThatTheySaw() => _world.sit("home", async game =>
    {
        await Furnishing.furnishUpTo(game, 1, null);
        await game.tap("ChooseRoom");
        await game.seconds(1.5f);
        var cards = GameSession.getModel().getContext<RoomsContext>(RoomsContext.NAME)!.cards;
        await game.tap(game.find(cards.Single(static card => card.getRoomId() == 3).id).child("Card")!);
        await game.seconds(0.5f);
        await game.tap("Begin");
        var choice = Assert.Single(await _world.stored(game, TrackingEventType.FIRST_ROOOM_SELECTED_EVENT));
        var seen = choice["rooms"]!.Values<int>().ToList();
        Assert.Equal((3, number(choice, "additionalRoomsNumber") != 0), (number(choice, "roomId"), (bool)choice["swiped"]!));
        Assert.Equal([2, 3], seen.Intersect([2, 3]).Order());
    });

    [Fact]
    public void aLevelThatIsGivenUpIsLostOnceAndTheSecondServiceHearsOfItToo()
    {
        var firebase = new NotingFirebase();
        _world.sit("home", async game =>
        {
            await RoomGame.enterLevel(game);
            await RoomGame.rest(game);
            RoomGame.level.levelHistory.setMovesCount(1);
            RoomGame.swap();
            await game.tap("PreFailPopup/Panel/Close", 30);
            await game.tap("FailLevelPopup/Panel/Close", 30);
            await game.seconds(1);

            var loss = Assert.Single(await _world.stored(game, TrackingEventType.LEVEL));
            Assert.Equal((2, 0), (number(loss, "levelStatus"), number(loss, "movesLeft")));
            Assert.InRange(number(loss, "preFailCurrencyState[0]"), int.MinValue, number(loss, "inventory.gems") - 1);
            Assert.Equal(["token", "user 1", "level_end 11 (status, 2)"], firebase.notes);
            Assert.Contains(game.log, static line => line.Contains("onUpdateFirebaseTokenReceived"));
        }, onStarted: _ => GameSession.getServiceLocator().registerService<IFirebase>(firebase));
    }

    [Fact]
    public void aLevelThatIsLostForWantOfAMoveSaysSo() => _world.sit("home", async game =>
    {
        await RoomGame.enterLevel(game);
        await RoomGame.rest(game);
        foreach (var isAway in new[] { true, false })
        {
            game.world.setPaused(isAway);
            var state = TrackingSystem.Instance!.container;
            Assert.Equal((isAway ? 1 : 0, isAway), (state.session.levelsExit, state.levelData.suspendedDuringPlaying));
        }
        foreach (var cell in RoomGame.level.levelModel.getAllCells().Where(static cell => cell.entity != null))
            RoomGame.level.entityPool.addEntityModifierInGame(cell.entity!, EntityModifierTypes.ICE, 1);
        RoomGame.level.commandFlowController.onSearchMatchesCommandComplete(false);
        await game.tap("FailLevelPopup/Panel/Close", 30);
        var loss = Assert.Single(await _world.stored(game, TrackingEventType.LEVEL));
        Assert.Equal((2, true), (number(loss, "levelStatus"), (bool)loss["noMovesLeft"]!));
    });

    [Fact]
    public void eachStartIsASessionOfItsOwn()
    {
        for (var day = 1; day <= 2; day++)
            _world.sit("home", async game =>
            {
                await _world.stored(game, TrackingEventType.DEVICE_INFO);
                GameSession.Instance!.InvokeTrackingEvent(Report.TAP_LOBBY_ANIMANL_ICON);
                await game.seconds(1);
            }, day);
        _world.sit("home", async game =>
        {
            var sessions =
                (await _world.stored(game, TrackingEventType.TAP_LOBBY_ANIMANL_ICON)).ConvertAll(static tap => number(tap, "sessionId"));
            Assert.True(sessions is [> 0, _] && sessions[0] < sessions[1], string.Join(", ", sessions));
        }, day: 3);
    }

    [Fact]
    public void theCoinsOfAWinThatWasQuitAreReportedAtTheNextStartOnce()
    {
        _world.sit("home", static _ =>
        {
            GameSession.Instance!.InvokeTrackingEvent(Report.COINS_GAINED, 40);
            GameSession.Instance.InvokeTrackingEvent(Report.WINFLOW_STARTED);
            return Task.CompletedTask;
        });
        for (var start = 0; start < 2; start++)
            _world.sit("home", async game =>
                Assert.Equal(40, number(Assert.Single(await _world.stored(game, TrackingEventType.COINS_GAINED)), "coinsGained")));
    }

    [Fact]
    public void withoutAServerNothingLeavesTheMachineAndTheQueueStaysBoundedAndOutlivesAKill()
    {
        var queueFile = Path.Combine(_world.folderOf("home"), "TrackingEvents.json");
        var atTheKill = "";
        var network = new Network();
        _world.sit("home", async game =>
        {
            for (var tap = 0; tap < EventQueue.CAPACITY + 10; tap++)
                GameSession.Instance!.InvokeTrackingEvent(Report.TAP_UI_ITEM, tap);
            await game.seconds(1.5f);
            atTheKill = File.ReadAllText(queueFile);
            TrackingSystem.Instance!.resetData();
            await game.seconds(1);
            Assert.Empty(network.asked);
        }, onStarted: _ =>
        {
            EnvironmentLinks.addresses.IP_SERVICES = ["https://address.example"];
            SocketClients.createForTracking = static _ => null;
            Web.handler = network.before(Web.handler);
        });

        File.WriteAllText(queueFile, atTheKill.Insert(1, """{"type":5},{"no":"type"},null,"""));
        File.WriteAllText(Path.Combine(_world.folderOf("home"), "TrackingData.json"), "{\"levelData\":");
        _world.sit("home", async game =>
        {
            game.expectError("unknown tracking event type : 5");
            game.expectError("TrackingData.json can't be read");
            var taps = (await _world.stored(game, TrackingEventType.TAP_UI_ITEM)).Select(static tap => number(tap, "item")).ToList();
            Assert.InRange(taps.Count, EventQueue.CAPACITY - 20, EventQueue.CAPACITY);
            Assert.Equal(Enumerable.Range(EventQueue.CAPACITY + 10 - taps.Count, taps.Count), taps);
        }, onStarted: static _ => GameSession.getServiceLocator()
            .waitService<IClientServerAPI>(static _ => get<IConfigProvider>().getConfig<GeneralConfig>().tracking.maxEventsToSend = 1000));
    }

    [Fact]
    public void aPackWhoseReplyIsLostOrRefusedComesAgainAndCountsOnce()
    {
        FlakyLine line = null!;
        _world.sit("home", async game =>
        {
            game.expectError("can't send events");
            var failures = 0;
            line.loses = command => command == SendTrackingEventsCommand.name && line.lostReplies == 0;
            line.fails = command => command == SendTrackingEventsCommand.name && failures++ == 0;
            GameSession.Instance!.InvokeTrackingEvent(Report.TAP_LOBBY_ANIMANL_ICON);
            Assert.Single(await _world.stored(game, TrackingEventType.TAP_LOBBY_ANIMANL_ICON));
            Assert.Equal((1, 3), (line.lostReplies, failures));
        }, onStarted: _ =>
        {
            var plain = SocketClients.create;
            line = FlakyLine.plug();
            (SocketClients.createForTracking, SocketClients.create) = (SocketClients.create, plain);
        });
    }

    private static int number(JObject reported, string path) => (int)reported.SelectToken(path)!;

    private sealed class NotingFirebase : IFirebase
    {
        public readonly List<string> notes = [];

        public event Action<string>? messageReceived { add { } remove { } }

        public Task<DependencyStatus> checkAndFixDependenciesAsync() => Task.FromResult(DependencyStatus.Available);

        public void logEvent(string name, IReadOnlyList<(string name, object? value)> parameters) =>
            notes.Add($"{name} {parameters.Count} {parameters[0]}");

        public void setUserId(string userId) => notes.Add("user " + userId);

        public Task<string> getTokenAsync()
        {
            notes.Add("token");
            return Task.FromResult("token");
        }
    }

    /// <summary>Notes each request that is not for the server inside the game.</summary>
    private sealed class Network : DelegatingHandler
    {
        public List<Uri> asked { get; } = [];

        public Network before(HttpMessageHandler local)
        {
            InnerHandler = local;
            return this;
        }

        protected override HttpResponseMessage Send(HttpRequestMessage request, CancellationToken cancellationToken)
        {
            if (request.RequestUri!.ToString().StartsWith(LocalWebHandler.ADDRESS))
                return base.Send(request, cancellationToken);
            asked.Add(request.RequestUri);
            return new HttpResponseMessage(HttpStatusCode.NotFound);
        }
    }
}
