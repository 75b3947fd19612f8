using Velmora.Game.Match3.Bonus.Behaviours;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;
using Velmora.Tests.Game.Match3.Engine;
using Velmora.Tests.Game.Match3.Model;
using Xunit;

namespace Velmora.Tests.Game.Match3.Bonus;

public class BonusRulesTests
{
    private const Directions ALL = Directions.LEFT | Directions.RIGHT | Directions.UP | Directions.DOWN;

    [Fact]
    public void waitingBonusHoldsItsCellsUntilItsStepsAreOver()
    {
        var field = new BonusField("RYB", "GhM", "YBG");
        var rocket = field[1, 1].entity!;
        rocket.isBonusActive = true;
        rocket.stepsToActivate = 2;
        field.check();
        Assert.Equal(1, rocket.stepsToActivate);
        Assert.All(field.model.getRow(1), cell => Assert.True(cell.getBlockStatus(BlockPurpose.FALLING)));
        field.check();
        Assert.False(rocket.behaveComponent.isBonusActivated);
        field.check();
        Assert.True(rocket.behaveComponent.isBonusActivated);
        field.run(1);
        Assert.All(field.model.getAllCells(), cell => Assert.False(cell.getBlockStatus(BlockPurpose.FALLING)));
    }

    /// <summary>A bonus that something else takes away must not hold up the field for ever.</summary>
    [Fact]
    public void bonusLostBeforeItGoesOffLetsGoOfItsCells()
    {
        foreach (var kind in "vhgbr")
        {
            var field = new BonusField("RYB", "G" + kind + "M", "YBG");
            field[1, 1].entity!.isBonusActive = true;
            field[1, 1].entity!.stepsToActivate = 3;
            field.check();
            field[1, 1].destroyEntity();
            field.model.removeDestroyedEnities();
            field.check();
            Assert.True(field.isAtRest, kind + " still holds the field");
            Assert.Equal(8, field.model.getAllCells().Count(cell => cell.hasEntity()));
        }
    }

    [Theory]
    [InlineData("immune")]
    [InlineData("hidden")]
    [InlineData("covered")]
    public void someBonusesAreNotSetOffByOthers(string why)
    {
        var field = new BonusField("hYBv", "GMPY");
        var struck = field[3, 0];
        if (why == "immune")
            struck.entity!.setAsImmuneForDamageForAWhile(1.6f);
        else if (why == "hidden")
            struck.addModifier(new CellModifier { type = (int)CellModifierTypes.COLORED_WALL });
        else
            struck.entity!.addModifier(new EntityModifier { type = (int)EntityModifierTypes.ICE, hp = 1 });
        field.tap(0, 0);
        field.run(2);
        Assert.Equal(["...v", "GMPY"], field.drawing);
        Assert.False(struck.hasEntityModifier());
    }

    [Fact]
    public void rocketStopsAtACookieAndLeavesWhatIsBehindIt()
    {
        var field = new BonusField("RYhBGM", "GMPYBR");
        field[4, 0].entity = FieldSketch.piece(field.model, EntityTypes.COOKIE, 2, hp: 2);
        foreach (var cell in field.model.getRow(0))
            cell.initCellWalls(ALL);
        field.tap(2, 0);
        field.run(2);
        Assert.Equal(["....#M", "GMPYBR"], field.drawing);
        Assert.Equal(1, field[4, 0].entity!.hp);
        Assert.Equal([2, 2, 2, 2, 3, 4], field.model.getRow(0).Select(cell => cell.wallsCount));
        Assert.False(field[4, 0].getCellWalls(Directions.LEFT));
    }

    [Theory]
    [InlineData('b', 0)]
    [InlineData('g', 16)]
    public void blastTearsDownTheWallsInsideItsAreaOnly(char kind, int left)
    {
        var field = new BonusField("RYB", "G" + kind + "M", "YBG");
        foreach (var cell in field.model.getAllCells())
            cell.initCellWalls(wallsInwards(cell.positionInModel));
        field.tap(1, 1);
        field.run(1);
        Assert.Equal(left, field.model.getAllCells().Sum(cell => cell.wallsCount));
    }

    [Fact]
    public void rainbowIsFeltBesideThePiecesThatItDestroys()
    {
        var field = new BonusField("rRYB", "GMPY", "BYRG");
        field[0, 1].entity = FieldSketch.piece(field.model, EntityTypes.COOKIE, 3, hp: 3);
        field[2, 2].entity!.addModifier(new EntityModifier { type = (int)EntityModifierTypes.CHAIN, hp = 1 });
        field.swap((0, 0), (1, 0));
        field.run(3);
        Assert.Equal(["..YB", "#MPY", "BYRG"], field.drawing);
        Assert.Equal(2, field[0, 1].entity!.hp);
        Assert.False(field[2, 2].hasEntityModifier());
    }

    [Fact]
    public void rainbowWithABombSparesTheColorThatIsCollected()
    {
        var field = new BonusField("rbBB", "BBRB", "BRBB");
        field.model.initializeTargets(new LevelVO { LT = [LevelSketch.collect(Target.CollectTypes.BLUE_GEM, 99), LevelSketch.collect(Target.CollectTypes.BOMB, 9)] });
        field.swap((0, 0), (1, 0));
        field.run(2.45);
        Assert.Equal([".", "."], new[] { field[0, 0], field[1, 0] }.Select(cell => cell.hasEntity() ? "#" : "."));
        Assert.True(field[2, 1].hasBonusOfType(BonusTypes.BOMB) && field[1, 2].hasBonusOfType(BonusTypes.BOMB));
        Assert.True(field[1, 1].entity!.isCurrentColor(GemColors.BLUE));
        Assert.Equal(1, field.model.targets!.levelTargets[1].currentCount);
    }

    [Fact]
    public void everyStruckCellIsToldOfOnce()
    {
        var field = new BonusField("RYBGM", "GMbYB", "YBGMP");
        var told = new List<(BonusTypes, GridPosition, GridPosition)>();
        field.runner.onBehaviourCreated += behaviour =>
            ((IBonusDamageActions)behaviour).onCellDamaged += (type, bonus, cell) =>
                told.Add((type, bonus.positionInModel, cell.positionInModel));
        field.tap(2, 1);
        field.run(1);
        Assert.Equal(14, told.Distinct().Count());
        Assert.Equal(14, told.Count);
        Assert.All(told, hit => Assert.Equal((BonusTypes.BOMB, (2, 1)), (hit.Item1, hit.Item2)));
    }

    private static Directions wallsInwards(GridPosition at) =>
        (at.x > 0 ? Directions.LEFT : 0) | (at.x < 2 ? Directions.RIGHT : 0) | (at.y > 0 ? Directions.UP : 0) | (at.y < 2 ? Directions.DOWN : 0);
}
