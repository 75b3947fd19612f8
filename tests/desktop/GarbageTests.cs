using Velmora.Desktop;
using Velmora.Engine;
using Velmora.Game.Account.Levels;
using Velmora.Game.App.Session;
using Velmora.Game.Core.Registry;
using Velmora.Game.Match3.Matching.Hints;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;
using Velmora.Game.Match3.View.Hints;
using Velmora.Tests.Game.Match3.Engine;
using Xunit;
using static Velmora.Tests.Desktop.RoomGame;

namespace Velmora.Tests.Desktop;

/// <summary>What the main thread allocates in the real screens.</summary>
public sealed class GarbageTests
{
    /// <summary>Long enough for what comes every second, and for the search for a hint.</summary>
    private const int FRAMES_OF_REST = 300;

    [Fact]
    public void theLobbyAtRestAllocatesNothing() => GameDriver.play(async game =>
    {
        DesktopGame.start(game.world);
        await game.tap("Accept");
        await game.shown("Play");
        Assert.Equal(0, await takenAtRest());
    });

    [Fact]
    public void theRoomAtRestAllocatesNothing() => play(null, async _ => Assert.Equal(0, await takenAtRest()));

    [Fact]
    public void theShopAtRestAllocatesNothing() => play(null, async game =>
    {
        await game.tap("CrystalsMeter/Body/Add");
        await game.seconds(3);
        Assert.Equal(0, await takenAtRest());
    });

    [Fact]
    public void aFinishedRoomInWhichThingsMoveAllocatesNothing() => play(null, async game =>
    {
        await Furnishing.furnishUpTo(game, 2, null);
        foreach (var item in Furnishing.room.currentRoomConfig.items.Where(item => item.isAsset() && item.isAnimated()))
        {
            Furnishing.room.buyItem(item.id, 0, 3);
            Furnishing.room.reopenItem(item, 3);
        }
        await game.seconds(3);
        Assert.Equal(0, await takenAtRest());
    });

    [Fact]
    public void aFieldThatShowsItsHintAllocatesNothing() => play(null, async game =>
    {
        await enterEndlessLevel(game);
        await swipe(game);
        await game.seconds(ShowHintsCommand.HINT_DELAY * 2);
        Assert.NotNull(game.find<HintOutlineComponent>().sceneObject.getInChildren<TrailRenderer>());

        Assert.Equal(0, await takenAtRest());
    });

    [Fact]
    public void anOrdinaryTurnAllocatesAFewKilobytes() => play(null, async game =>
    {
        await enterEndlessLevel(game);
        var (flow, history) = (level.commandFlowController, level.levelHistory);
        var turns = new List<long>();
        while (turns.Count < 60)
        {
            var movesLeft = history.countOfMoves;
            swap();
            turns.Add(await Meter.measure(_ => history.countOfMoves < movesLeft && flow.isWaitingUserInput()));
        }

        // The first turns fill the pools, and now and then one sets off a long cascade.
        var median = turns.TakeLast(40).Order().ElementAt(20);
        Assert.InRange(median, 1, 14_000);
    });

    private static async Task enterEndlessLevel(GameDriver game)
    {
        var services = GameSession.getServiceLocator();
        services.tryToUnregisterService<ILevelLoader>();
        services.registerService<ILevelLoader>(new EndlessLevel());
        await enterLevel(game);
        await game.seconds(4);
    }

    /// <summary>The least of several tries: twice a minute the local server is asked to look for new content.</summary>
    private static async Task<long> takenAtRest()
    {
        var least = long.MaxValue;
        for (var i = 0; i < 4 && least > 0; i++)
            least = Math.Min(least, await Meter.measure(static frames => frames == FRAMES_OF_REST));
        return least;
    }

    private sealed class EndlessLevel : ILevelLoader
    {
        private readonly LevelVO _level =
            LevelSketch.build(99, [LevelSketch.collect(Target.CollectTypes.RED_GEM, 9999)], [.. Enumerable.Repeat("........", 8)]);

        public LevelVO load(LevelID levelId) => _level;
    }

    /// <summary>Counts from inside the frames, since the waiting of a test allocates too.</summary>
    private sealed class Meter : Component
    {
        private Func<int, bool> _isOver = null!;
        private int _frames;
        private long _before;
        private long? _bytes;

        /// <summary>The bytes of whole frames, until a condition on their number holds.</summary>
        public static async Task<long> measure(Func<int, bool> isOver)
        {
            var meter = new SceneObject("Meter").add<Meter>();
            meter._isOver = isOver;
            await Delay.until(() => meter._bytes != null);
            meter.sceneObject.destroy();
            return meter._bytes!.Value;
        }

        protected override void onFrame()
        {
            if (_frames == 0)
                _before = GC.GetAllocatedBytesForCurrentThread();
            else if (_bytes == null && _isOver(_frames))
                _bytes = GC.GetAllocatedBytesForCurrentThread() - _before;
            _frames++;
        }
    }
}
