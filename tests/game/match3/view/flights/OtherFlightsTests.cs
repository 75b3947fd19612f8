/*
 * Checks the other flights around the field: extra moves, birds, trains of stars, the light from
 * the counter of moves, gems for coloured walls, and coins and crystals. The tests launch on a
 * FlightStage, wait on the game clock and compare places, times and the number of callbacks. Two
 * of them use Everything, which sends many kinds together: one checks that hiding the field
 * completes them once, the other that repeated flights allocate nothing, with FrameMeter doing the
 * measuring.
 */
using System.Numerics;
using Velmora.Engine;
using Velmora.Game.Economy;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;
using Velmora.Game.Match3.View;
using Velmora.Game.Match3.View.BirdHouses;
using Velmora.Game.Match3.View.ColoredWalls;
using Velmora.Game.Match3.View.Flights;
using Velmora.Tests.Game.Match3.Engine;
using Xunit;
using static Velmora.Tests.Game.Match3.View.Flights.FlightStage;

namespace Velmora.Tests.Game.Match3.View.Flights;

public class OtherFlightsTests
{
    private static readonly Vector3 _cell = new(3, -1, 0);

    [Fact]
    public void additionalMovesNeverRunOutOfPictures() => play(async stage =>
    {
        var arrived = 0;
        for (var i = 0; i < 17; i++)
        {
            stage.view.setupBezierControlPoints(_cell);
            stage.view.movesHelper.fly(_cell, moves, null, stage.view.bezier, () => arrived++);
        }
        var items = stage.game.world.findAll<FlyAdditionalMoves>();
        Assert.Equal((17, 0), (items.Count, arrived));
        await stage.game.seconds(1.5f);
        Assert.Equal(17, arrived);
        assertNear(moves, items[^1].transform.position);
    });

    [Fact]
    public void birdsFlyInAnArcAndOneTooManyIsThereAtOnce() => play(async stage =>
    {
        var landed = 0;
        for (var i = 0; i < 22; i++)
            BirdHouseFlyHelper.instance!.fly(new Vector3(-2, -1, 0), _cell, () => landed++);
        Assert.Equal(0, landed);
        var bird = stage.game.find<BirdHouseFlyItem>();
        await stage.game.seconds(0.5f);
        // Half way through a flight of about one second: x = 0.5 is the middle of -2 and 3, and y
        // = 1 is two units above the straight line at -1.
        assertNear(new Vector3(0.5f, 1, 0), bird.transform.position, 0.15f);
        Assert.InRange(await stage.timeUntil(() => landed == 22), 0.45, 0.55);
        assertNear(_cell, bird.transform.position);
        Assert.False(bird.isFlying);
    });

    [Fact]
    public void aTrainOfStarsGathersOneByOneAndGoesTogether() => play(async stage =>
    {
        stage.view.showBonusApperanceOnField(Vector3.Zero, _cell);
        var train = stage.game.find<FlyFakeBonus>();
        var elements = train.sceneObject.getAllInChildren<SpriteRenderer>();
        await stage.game.seconds(0.1f);
        Assert.Equal((2, 1), count());
        await stage.game.seconds(0.4f);
        Assert.Equal((3, 2), count());
        Assert.InRange(0.5 + await stage.timeUntil(() => !train.isShowing), 1.1, 1.2);

        for (var i = 0; i < 16; i++)
            stage.view.showBonusApperanceOnField(Vector3.Zero, _cell);
        // Sixteen launches leave fifteen trains. The elements counted next belong to the first
        // train, so (2, 0) shows that it was reused and began anew.
        Assert.Equal(15, stage.game.world.findAll<FlyFakeBonus>().Count);
        Assert.Equal((2, 0), count());

        (int shown, int there) count() =>
            (elements.Count(static x => x.enabled),
                elements.Count(static x => x.enabled && Vector3.Distance(x.transform.position, _cell) < 0.01f));
    });

    [Fact]
    public void aLightRunsFromTheCounterOfMovesToItsCell() => play(async stage =>
    {
        var arrived = 0;
        stage.view.showSpawnWinBonusEffectFromLeftSide(_cell, () => arrived++);
        var trail = stage.game.find<WinBonusTrail>();
        assertNear(moves, trail.transform.position);
        // The callback comes on arrival, after about 0.2 seconds, but the trail stays on for some
        // three seconds more, and its switching off must not call back again.
        Assert.InRange(await stage.timeUntil(() => arrived > 0), 0.18, 0.23);
        assertNear(_cell, trail.transform.position);
        Assert.InRange(await stage.timeUntil(() => !trail.sceneObject.isActive), 2.95, 3.05);
        Assert.Equal(1, arrived);
    });

    [Fact]
    public void gemsFlyToAWallAtOneSpeedAndTheirPoolGoesWithIt() => play(async stage =>
    {
        var wall = new SceneObject("Wall", stage.field.transform).add<SpriteRenderer>();
        var flights = new FlyTargetController(wall);
        var goal = collect(Target.CollectTypes.BLUE_GEM);
        // Two lengths tell a fixed speed from a fixed duration: at 6 units a second, 3 units take
        // 0.5 seconds and 6 take 1.
        foreach (var way in new[] { 3f, 6f })
        {
            var start = stage.game.world.clock.time;
            await flights.start(Vector3.Zero, new Vector3(way, 0, 0), goal);
            Assert.Equal(way / 6, stage.game.world.clock.time - start, 0.04);
        }
        flights.start(Vector3.Zero, _cell, goal).kill();
        Assert.Empty(stage.game.world.findAll<WallFlyItem>());

        for (var i = 0; i < 11; i++)
            _ = flights.start(Vector3.Zero, _cell, goal);
        Assert.Equal(11, stage.game.world.findAll<WallFlyItem>()
            .Count(static item => item.get<SpriteRenderer>()!.sprite!.name == "entity_13"));
        // The pool is an object that can be found in the world by name, and it must go when the
        // wall it serves is destroyed.
        wall.sceneObject.destroy();
        Assert.Null(stage.game.world.find("FlyTargetControllerPool"));
    });

    [Fact]
    public void aWallOfALevelHasItsFlightsForAsLongAsTheLevelLasts() => play(async stage =>
    {
        var description =
            LevelSketch.build(30, [LevelSketch.collect(Target.CollectTypes.RED_GEM, 999)], Enumerable.Repeat("........", 8).ToArray());
        description.gameField!.Single(static cell => cell.gridPosition == (2, 6)).modifiers =
        [
            new Modifier
            {
                type = (int)CellModifierTypes.COLORED_WALL, hp = 1, size = new SimpleVectorInt(2, 2),
                coloredWallTarget = LevelSketch.collect(Target.CollectTypes.BLUE_GEM, 12),
            },
        ];
        var level = new LevelController(new LoneLevel(description), new Chance(5));
        new SceneObject("Runner").add<LevelRunner>().levelController = level;
        stage.field.get<LevelView>()!.initializeView(level);
        // The second attempt starts while the gem of the first is still in the air. None may stay
        // active, and the count that includes inactive items must still be kElementsInPool, so a
        // restart may not add a second pool to the first.
        for (var attempt = 0; attempt < 2; attempt++)
        {
            level.startLevel();
            await stage.game.seconds(0.1f);
            Assert.Empty(stage.game.world.findAll<WallFlyItem>());
            Assert.Equal(FlyTargetController.kElementsInPool, stage.game.world.findAll<WallFlyItem>(true).Count);
            var wall = stage.game.find<ColoredWallView>();
            _ = wall.flyTargetController.start(new Vector3(3, 3, 0), wall.targetIconPosition, collect(Target.CollectTypes.BLUE_GEM));
            await stage.game.seconds(0.3f);
            Assert.Single(stage.game.world.findAll<WallFlyItem>());
        }
    });

    [Theory]
    [InlineData(CurrencyTypes.COINS, 10)]
    [InlineData(CurrencyTypes.CRYSTALS, 20)]
    public void aSingleCoinOrCrystalCanBeWaitedFor(CurrencyTypes currency, float speed) => play(async stage =>
    {
        var launcher = stage.game.find<CurrencyLauncher>();
        var start = stage.game.world.clock.time;
        var flight = launcher.launchCurrencyOfType(new Vector3(14, 4, 0), moves, currency);
        // As the asserts show, hasFlyingCurrencies is false while a flight is under way and true
        // once nothing is left, which is why crystalsWaitForTheirCounter waits for it to turn
        // true.
        Assert.False(launcher.hasFlyingCurrencies());
        await flight;
        Assert.True(launcher.hasFlyingCurrencies());
        // The way is 20 units along x, from 14 to -6, so time times speed cannot be less, and the
        // upper limit leaves some room.
        Assert.InRange((stage.game.world.clock.time - start) * speed, 20, 24);
        Assert.Contains("TICKETS",
            Assert.Throws<ArgumentException>(() => launcher.launchCurrencyOfType(_cell, moves, CurrencyTypes.TICKETS)).Message);
        Assert.True(launcher.hasFlyingCurrencies());
    });

    [Fact]
    public void crystalsWaitForTheirCounter() => play(async stage =>
    {
        var launcher = stage.game.find<CurrencyLauncher>();
        Vector3? counter = null;
        var counted = 0;
        // While the position is null the crystals neither land nor get lost. Once it has a value,
        // all 30 * 2 = 60 are counted.
        launcher.getReceiverPosition = () => counter;
        launcher.onArrived += amount => counted += amount;
        for (var i = 0; i < 30; i++)
            launcher.launch(_cell, 2);
        await stage.game.seconds(1);
        Assert.Equal((0, false), (counted, launcher.hasFlyingCurrencies()));
        counter = moves;
        await stage.timeUntil(launcher.hasFlyingCurrencies);
        Assert.Equal(60, counted);
    });

    /// <summary>
    /// The moments catch the flights in different states: just sent, under way and partly landed,
    /// since the light needs about 0.2 seconds and a bird about one.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(0.1f)]
    [InlineData(0.5f)]
    [InlineData(1.15f)]
    public void whenTheFieldGoesEverythingArrivesOnceAndNothingIsLeft(float after) => play(async stage =>
    {
        var resting = stage.field.getAllInChildren<Drawable>().Count;
        var all = new Everything(stage);
        all.send(3);
        if (after > 0)
            await stage.game.seconds(after);
        // Hiding the field must finish everything within this call, as the totals are read with no
        // frame between: 5 + 3 gems = 8 arrivals, and 71 of currency.
        stage.field.setActive(false);
        Assert.Equal((Everything.ARRIVALS + 3, Everything.CURRENCY), (all.arrivals, all.currency));

        stage.field.setActive(true);
        Assert.Equal(resting, stage.field.getAllInChildren<Drawable>().Count);
        await stage.game.seconds(4);
        Assert.Equal((Everything.ARRIVALS + 3, Everything.CURRENCY), (all.arrivals, all.currency));
        Assert.True(stage.game.find<CurrencyLauncher>().hasFlyingCurrencies());
    });

    [Fact]
    public void flightsCostNoMemoryAfterTheFirstTime() => play(async stage =>
    {
        var all = new Everything(stage);
        var meter = new SceneObject("Meter").add<FrameMeter>();
        // The smallest of six rounds is judged, because early rounds may still fill pools and grow
        // lists; one round without allocation is enough to pass.
        var least = long.MaxValue;
        for (var round = 0; round < 6; round++)
        {
            // This wait lasts 260 frames, longer than the 250 measured, so bytes is already set
            // when it ends.
            var done = stage.game.frames(260);
            stage.reports.Clear();
            meter.measure(() => all.send(98), 250);
            await done;
            Assert.Equal(99, stage.reports.Count);
            least = Math.Min(least, meter.bytes);
        }
        Assert.Equal(0, least);
    });

    /// <summary>Sends off one flight of every kind, and counts what arrives.</summary>
    private sealed class Everything
    {
        /// <summary>A toy, moves, a bird, a light, the last of a fan.</summary>
        public const int ARRIVALS = 5;
        /// <summary>
        /// The fan of coins brings 64 through ItemFlyEnded, and the launcher 7 through onArrived.
        /// </summary>
        public const int CURRENCY = 64 + 7;

        private readonly FlyTargetsView _view;
        private readonly CurrencyLauncher _launcher;
        private readonly FlyTargetController _wall;
        /// <summary>
        /// One stored delegate serves each send, because a capturing lambda created there would
        /// show up as allocated bytes in the memory test.
        /// </summary>
        private readonly Action _count;
        private readonly Target _gem = collect(Target.CollectTypes.RED_GEM);
        private readonly Target _toy = new()
        {
            type = Target.Types.REMOVE, removeGoal = Target.RemoveTypes.HIDDEN_STATUE,
            hiddenStatuesTargetData = new() { [0] = [(1, 1), (1, 2)] }
        };

        public Everything(FlightStage stage)
        {
            (_view, _launcher) = (stage.view, stage.game.find<CurrencyLauncher>());
            _wall = new FlyTargetController(_launcher);
            _count = () => arrivals++;
            // Gems and the toy are counted here, the fan once through its last coin, and moves,
            // light and bird through the _count they are given. The train and the wall gem report
            // to no counter, so ARRIVALS leaves them out.
            _view.TargetFlyEnded += (_, _) => arrivals++;
            _view.lastCoinFlyEndCallback += _count;
            _view.ItemFlyEnded += amount => currency += amount;
            _launcher.onArrived += amount => currency += amount;
            _launcher.getReceiverPosition = static () => moves;
        }

        public int arrivals { get; private set; }

        public int currency { get; private set; }

        public void send(int gems)
        {
            // Spreads the gems over rows of 11, with x from -5 to 5 and y from -4 upwards; the
            // 98th starts at (4, 4).
            for (var i = 0; i < gems; i++)
                _view.onTargetCollect((0, 0), new Vector3(i % 11 - 5, i / 11 - 4, 0), 0, _gem);
            _view.onTargetCollect((1, 1), _cell, 1, _toy);
            _view.movesHelper.fly(_cell, moves, null, _view.bezier, _count);
            _view.showSpawnWinBonusEffectFromLeftSide(_cell, _count);
            _view.showBonusApperanceOnField(Vector3.Zero, _cell);
            _view.currencyHelper.flyCurrencyWithAward(_cell, moves, 64, CurrencyTypes.COINS);
            BirdHouseFlyHelper.instance!.fly(Vector3.Zero, _cell, _count);
            _launcher.launch(_cell, 7);
            _wall.start(Vector3.Zero, _cell, _gem);
        }
    }

    /// <summary>Counts the bytes that some work and the frames after it allocate.</summary>
    private sealed class FrameMeter : Component
    {
        private Action? _work;
        private int _framesLeft;
        private long _before;

        public long bytes { get; private set; }

        /// <summary>
        /// Just stores the work. It runs in the next onFrame, so launching and flying are measured
        /// on the thread that runs the frames.
        /// </summary>
        public void measure(Action work, int frames) => (_work, _framesLeft) = (work, frames);

        protected override void onFrame()
        {
            if (_work != null)
            {
                _before = GC.GetAllocatedBytesForCurrentThread();
                _work();
                _work = null;
            }
            // The frame that ran the work counts as the first, so 250 covers it and the 249 after
            // it. The counter then goes below zero, which keeps bytes unchanged until the next
            // measure.
            if (--_framesLeft == 0)
                bytes = GC.GetAllocatedBytesForCurrentThread() - _before;
        }
    }
}
