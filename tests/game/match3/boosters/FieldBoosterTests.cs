using Velmora.Engine;
using Velmora.Game.Economy;
using Velmora.Game.Match3.Boosters;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;
using Velmora.Tests.Game.Match3.Elements;
using Velmora.Tests.Game.Match3.Engine;
using Xunit;

namespace Velmora.Tests.Game.Match3.Boosters;

public class FieldBoosterTests
{
    [Fact]
    public void aPackBringsItsGlidersFirstAndItsRocketsLast()
    {
        var economy = new EconomyConfig();
        economy.endLevelBoosters[EconomyConfig.EndGameBoosterKeys.EndGameBooster1] =
            new() { glider = 2, rainbow = 1, bomb = 3, rocket = 1 };

        var bonuses = PlayerEndGameBoosters.getEndGameBonuses(economy, EndGameBoosterTypes.MOVES, new Chance(1));

        Assert.Equal([BonusTypes.GLIDER, BonusTypes.GLIDER, BonusTypes.RAINBOW, BonusTypes.BOMB, BonusTypes.BOMB, BonusTypes.BOMB],
            bonuses[..^1]);
        Assert.True(bonuses[^1] is BonusTypes.ROCKET_H or BonusTypes.ROCKET_V);

        economy.endLevelBoosters[EconomyConfig.EndGameBoosterKeys.EndGameBooster1] = new() { moves = 5 };
        Assert.Equal([BonusTypes.NONE], PlayerEndGameBoosters.getEndGameBonuses(economy, EndGameBoosterTypes.MOVES, new Chance(1)));
    }

    /// <summary>Six gems lie open, two of them in the colour of the goal, and six under a trellis.</summary>
    [Fact]
    public void whatComesWithMoreMovesIsWithinReach()
    {
        var level = new DrawnLevel("collect RED_GEM 99", "ZR9(3x2)z z z R Y B", "z z z Y B R");
        level.controller.commandRunner.runCommand(CommandKinds.END_GAME_BOOSTS, Enumerable.Repeat(BonusTypes.BOMB, 6).ToArray());
        Assert.All(level.model.getAllCells(), static cell => Assert.Equal(!cell.isHidden(), cell.hasBonus()));
    }

    [Fact]
    public void chosenBoostersFallOntoTheFieldAndAreSpent()
    {
        var player = new SuppliedLevel(describe())
        {
            boosters = [PreGameBoosterTypes.ROCKET, PreGameBoosterTypes.TWO_GLIDERS, PreGameBoosterTypes.RAINBOW]
        };
        using var level = new LevelController(player, new Chance(3));
        level.startLevel();
        Assert.False(level.isFullyGenerated);
        run(level, 1.2);

        Assert.True(level.isFullyGenerated);
        Assert.Empty(player.boosters);
        var bonuses = findBonuses(level);
        Assert.Equal([BonusTypes.ROCKET_V, BonusTypes.GLIDER, BonusTypes.RAINBOW],
            bonuses.Select(type => type == BonusTypes.ROCKET_H ? BonusTypes.ROCKET_V : type).Order());
        Assert.All(level.levelModel.getAllCells().Where(static cell => cell.hasBonus()),
            static cell => Assert.True(cell.entity!.behaveComponent.isImmuneForDamage));
        Assert.True(level.levelModel.getCell(0, 0)!.hasGem(), "A piece of the level's designer was replaced.");
    }

    [Fact]
    public void chosenBoostersSpareTheColourOfAGoal()
    {
        for (var seed = 1UL; seed <= 12; seed++)
        {
            using var level = new LevelController(
                new SuppliedLevel(describe())
                {
                    boosters = [PreGameBoosterTypes.ROCKET, PreGameBoosterTypes.BOMB, PreGameBoosterTypes.RAINBOW]
                }, new Chance(seed));
            level.startLevel();
            var reds = Array.FindAll(level.levelModel.getAllCells(), static cell => cell.entity!.gemColor == GemColors.RED);
            run(level, 1.2);
            Assert.Equal(3, findBonuses(level).Count);
            Assert.DoesNotContain(reds, static cell => cell.hasBonus());
        }
    }

    [Fact]
    public void twoBoostersNeverFallOntoOneCell()
    {
        for (var seed = 1UL; seed <= 12; seed++)
        {
            var description = LevelSketch.build(10, [LevelSketch.collect(Target.CollectTypes.RAINBOW, 50)], "RRBR.", "GYGY.");
            using var level = new LevelController(
                new SuppliedLevel(description) { boosters = [PreGameBoosterTypes.BOMB, PreGameBoosterTypes.RAINBOW] }, new Chance(seed));
            level.startLevel();
            run(level, 1.2);
            Assert.Equal([BonusTypes.BOMB, BonusTypes.RAINBOW], findBonuses(level).Order());
        }
    }

    [Fact]
    public void boughtMovesBringTheirBonuses()
    {
        var player = new SuppliedLevel(describe()) { pack = new MovePack(0, 5, [BonusTypes.BOMB, BonusTypes.RAINBOW, BonusTypes.NONE]) };
        using var level = new LevelController(player, new Chance(3));
        level.startLevel();
        run(level, 0.2);

        level.onAddMoves();

        Assert.Equal([BonusTypes.BOMB, BonusTypes.RAINBOW], findBonuses(level).Order());
        Assert.Equal(15, level.levelHistory.countOfMoves);
    }

    private static LevelVO describe() =>
        LevelSketch.build(10, [LevelSketch.collect(Target.CollectTypes.RED_GEM, 50)], "R......", ".......", ".......", ".......",
            ".......", ".......");

    private static List<BonusTypes> findBonuses(LevelController level) =>
        [.. level.levelModel.getAllCells().Where(cell => cell.hasBonus()).Select(cell => cell.entity!.bonusType)];

    private static void run(LevelController level, double seconds)
    {
        for (var frame = 0; frame < seconds * 60; frame++)
        {
            level.onFixedStep();
            level.onFrame(1 / 60f);
        }
    }
}
