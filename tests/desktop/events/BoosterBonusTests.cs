using Velmora.Engine;
using Velmora.Game.App.Session;
using Velmora.Game.Content.Configs;
using Velmora.Game.Events.Booster;
using Velmora.Game.Events.Booster.Activation;
using Velmora.Game.Events.Booster.Screens;
using Velmora.Game.Events.Framework.Bonuses;
using Velmora.Game.Level.Scene;
using Velmora.Game.Match3.Bonus;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.View.Pieces;
using Xunit;

namespace Velmora.Tests.Desktop.Events;

public sealed class BoosterBonusTests
{
    private const int HARD_LEVEL = 25;
    private const int NORMAL_LEVEL = 24;
    private const int SUPER_HARD_LEVEL = 70;

    private static BoosterBonusConfig config => EventPlayer.get<IConfigProvider>().getConfig<BoosterBonusConfig>();

    private static BoosterBonusContext meter => GameSession.getModel().getContext<BoosterBonusContext>(BoosterBonusContext.NAME)!;

    private static List<Cell> cells => [.. RoomGame.level.levelModel.getAllCells()];

    [Fact]
    public void onlyThePlayersOwnMatchChargesAndTheMeterShowsOnHardLevelsAlone() => play(async game =>
    {
        var me = new EventPlayer(game, null!, null!);
        (config.points, config.constants.pointsToFullCharge) = (new() { match3 = 1, match4 = 1, match5 = 1 }, 8);
        foreach (var (level, isShown) in new[] { (NORMAL_LEVEL, false), (HARD_LEVEL, true) })
        {
            await BoosterGame.enter(game, level);
            Assert.Equal((isShown, 0f), (me.sees("Dial"), meter.progress));
            for (var moves = 0; meter.progress < 0.5f; moves++)
            {
                var before = meter.progress;
                await move(game);
                Assert.True(moves < 8 && meter.progress - before is 0 or 0.125f);
            }
            if (!isShown)
                game.find<GameManager>().exitLevel();
        }
        Assert.Equal((true, 0f), (meter.blackLineEnabled, meter.saturation));
        await game.tap("Dial");
        Assert.Equal((true, 0.5f), (me.sees("Help"), game.find("Face/Fill").get<Image>()!.fillAmount));
        me.picture("meter-help", 1440);
        await game.gone("Help", 2.5f);
        await game.tap("Dial/About");
        await game.seconds(0.6f);
        me.picture("meter-popup");
        await game.press(Key.Escape);
        await game.gone(nameof(BoosterBonusPopup));

        config.points.match3 = config.points.match4 = config.points.match5 = 8;
        RoomGame.swap();
        for (var i = 0; i < 12; i++)
        {
            await game.seconds(0.2f);
            me.picture($"meter-{i:00}", 1440);
        }
        Assert.Equal((0f, PBStates.Cooling), (meter.progress, meter.state));
        await game.seconds(3);
        Assert.Equal(PBStates.Fill, meter.state);
    });

    /// <summary>What there is for hard levels is there for the hardest too.</summary>
    [Theory]
    [InlineData(NORMAL_LEVEL, "Normal", false)]
    [InlineData(HARD_LEVEL, "Hard", true)]
    [InlineData(SUPER_HARD_LEVEL, "SuperHard", true)]
    public void aLevelSaysHowHardItIsBeforeItBeginsAndTheHardHaveTheMeter(int number, string mark, bool isHard) => play(async game =>
    {
        BoosterGame.goTo(number);
        await game.seconds(1);
        Assert.Equal(isHard ? [mark] : [], new[] { "Hard", "SuperHard" }.Where(one => game.find("RoomHud/Play/Body").child(one)!.isActive));
        await BoosterGame.openStartPopup(game);
        game.find($"Heading/{mark}");
        await BoosterGame.startLevel(game);
        Assert.Equal(isHard, game.world.find("Dial") != null);
    });

    [Fact]
    public void twoBonusesTakeTwoCellsAndALevelThatIsLeftGetsNone() => play(async game =>
    {
        await BoosterGame.enter(game, HARD_LEVEL);
        var rules = new FirstFreeCell();
        var spawner = new BoosterBonusSpawner(static () => RoomGame.level, meter.getIconPosition, rules, new BoosterBonusFlyEffect());
        spawner.spawnBonuses([BonusTypes.ROCKET_H, BonusTypes.GLIDER]);
        Assert.Equal(2, cells.Count(static cell => cell.getBlockStatus(BlockPurpose.ALL)));
        await game.seconds(3);
        Assert.Equal([BonusTypes.ROCKET_H, BonusTypes.GLIDER],
            cells.Where(static cell => cell.hasBonus()).Select(static cell => cell.entity!.bonusType));

        spawner.spawnBonuses([BonusTypes.BOMB]);
        await game.seconds(0.7f);
        RoomGame.level.restartLevelHandler();
        await game.seconds(3);
        Assert.DoesNotContain(cells, static cell => cell.hasBonus() || cell.getBlockStatus(BlockPurpose.FALLING));
        Assert.Null(game.world.find("FlyingBonus"));
    });

    [Fact]
    public void aLevelThatIsLeftBeforeTheMeterPaysEmptiesItUnpaid() => play(async game =>
    {
        (config.points, config.constants.pointsToFullCharge) = (new() { match3 = 8, match4 = 8, match5 = 8 }, 8);
        await BoosterGame.enter(game, HARD_LEVEL);
        RoomGame.swap();
        await game.until(static () => meter.state == PBStates.Ready, "the meter to fill");
        Assert.Equal((1f, false), (meter.saturation, meter.blackLineEnabled));
        game.find<GameManager>().exitLevel();
        await game.seconds(1.5f);
        Assert.Equal((ProgressBarTriggers.Full, 0f), ((string?)meter["trigger"], meter.progress));
    });

    [Theory]
    [InlineData(BonusIcon.RocketH, BonusTypes.ROCKET_H)]
    [InlineData(BonusIcon.RocketV, BonusTypes.ROCKET_V)]
    [InlineData(BonusIcon.Bomb, BonusTypes.BOMB)]
    [InlineData(BonusIcon.None, BonusTypes.GLIDER)]
    [InlineData(BonusIcon.RocketPlusGlider, BonusTypes.GLIDER, BonusTypes.GLIDER)]
    [InlineData(BonusIcon.RocketPlusGlider, BonusTypes.ROCKET_H, BonusTypes.GLIDER)]
    [InlineData(BonusIcon.None)]
    public void theMeterShowsWhatItWillPay(BonusIcon icon, params BonusTypes[] bonuses) =>
        Assert.Equal(icon, BoosterBonusContext.getIcon(bonuses));

    [Theory]
    [InlineData(20)]
    [InlineData(30)]
    public void aMeterThatPaysAtEveryMoveLeavesEveryPieceInItsPlace(int level) => play(async game =>
    {
        config.constants.pointsToFullCharge = 1;
        await BoosterGame.enter(game, level);
        await move(game);
        await game.seconds(2.5f);
        Assert.Contains(cells, static cell => cell.hasBonus());
        for (var i = 0; i < 25 && RoomGame.level is { isWinPending: false, currentStatus: SessionStatus.PLAY }; i++)
        {
            await game.until(
                static () => cells.TrueForAll(static cell => cell.entity?.viewComponent is not EntityView view || view.isRestingIn(cell)),
                "every picture in its place");
            RoomGame.level.levelHistory.addMoreMoves(1);
            await move(game);
        }
    });

    [Fact]
    public void aNewBonusSparesWhatTheLevelAsksForAndWhatIsCovered() => play(async game =>
    {
        await BoosterGame.enter(game, 1);
        var (rules, level) = (new BonusSpawnerRules(), RoomGame.level);
        var asked = level.levelModel.targets!.getColorTargetsIndexes();
        var wanted = cells.First(cell => asked.Contains(cell.entity!.gemColor));
        var (plain, frozen, bonus) = cells.FindAll(cell => !asked.Contains(cell.entity!.gemColor)) is [var a, var b, var c, ..]
            ? (a, b, c)
            : default;
        level.entityPool.addIceToEntity(frozen.entity!, 1);
        new BonusSpawner(level).spawnBonuses(bonus, BonusTypes.BOMB, null);
        foreach (var (among, chosen) in new (Cell[], Cell?)[]
        {
            ([wanted, plain, frozen, bonus], plain), ([frozen, bonus], frozen), ([bonus], bonus), ([wanted, frozen], null), ([], null),
        })
            Assert.Same(chosen, rules.selectCell(level, cells.Except(among)));
    });

    private static void play(Func<GameDriver, Task> story) => RoomGame.play(null, async game =>
    {
        var unlocks = EventPlayer.get<IConfigProvider>().getConfig<FeatureUnlockConfig>();
        var controller = EventPlayer.get<IBoosterBonusController>();
        Assert.False(controller.isAvailable());
        unlocks.boosterBonus = NORMAL_LEVEL - 1;
        BoosterGame.goTo(NORMAL_LEVEL);
        await game.until(controller.isAvailable, "the server's word");
        unlocks.boosterBonus = 0;
        await story(game);
    });

    private static async Task move(GameDriver game)
    {
        RoomGame.swap();
        await game.seconds(1);
        await RoomGame.rest(game);
        await game.seconds(0.6f);
    }

    private sealed class FirstFreeCell : IBonusSpawnerRules
    {
        public Cell? selectCell(ILevelController levelController, IEnumerable<Cell> cellsToExclude) =>
            cells.Except(cellsToExclude).First(static cell => cell.hasGem());

        public Cell? selectCell(ILevelController levelController) => selectCell(levelController, []);
    }
}
