using Velmora.Game.Match3.Bonus;
using Velmora.Game.Match3.Bonus.Behaviours;
using Velmora.Game.Match3.Bonus.Glider;
using Velmora.Game.Match3.Bonus.Patterns;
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
    [InlineData("falling")]
    [InlineData("covered")]
    public void someBonusesAreNotSetOffByOthers(string why)
    {
        var field = new BonusField("hYBv", "GMPY");
        var struck = field[3, 0];
        if (why == "immune")
            struck.entity!.setAsImmuneForDamageForAWhile(1.6f);
        else if (why == "falling")
            struck.entity!.behaveComponent.setIsLogicFallingFlag(true);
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

    [Fact]
    public void aRocketFliesOverHoles()
    {
        var field = new BonusField("RY hB M", "GMPYBRG");
        field.tap(3, 0);
        field.run(1);
        Assert.DoesNotContain(field.model.getRow(0), static cell => cell.hasEntity());
    }

    [Fact]
    public void aRocketWithABombBreaksTheWallsAcrossItsSixLines()
    {
        var field = new BonusField("RYBGMPR", "BGMPRYB", "MPhbBGM", "RYBGMPR", "BGMPRYB", "MPRYBGM");
        foreach (var cell in field.model.getAllCells())
            cell.initCellWalls(ALL);
        field.swap((2, 2), (3, 2));
        field.run(1);
        Assert.Equal(["4422244", "2200022", "2200022", "2200022", "4422244", "4422244"],
            Enumerable.Range(0, 6).Select(y => string.Concat(field.model.getRow(y).Select(static cell => cell.wallsCount))));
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

    /// <summary>Only a window feels the blasts of bonuses beside it, and no wall lets them through.</summary>
    [Theory]
    [InlineData("b", false, 2)]
    [InlineData("b", true, 3)]
    [InlineData("g", false, 2)]
    [InlineData("g", true, 3)]
    [InlineData("gb", false, 2)]
    [InlineData("gb", true, 3)]
    public void aBlastIsFeltBesideTheLastPieceThatItDestroys(string bonuses, bool isWalled, int left)
    {
        string[] rows = ["RYBGMRYBGM", "BGMRYBGMRY", "MRYBGMRYBG", "YBGMRYBGMR", "GMRYBGMRYB", "RYBGMRYBGM", "BGMRYBGMRY"];
        var (from, struck) = bonuses == "b"
            ? (new GridPosition(6, 3), new GridPosition(8, 3))
            : (new GridPosition(0, 0), new GridPosition(bonuses == "g" ? 8 : 6, 3));
        var field = new BonusField(rows);
        for (var i = 0; i < bonuses.Length; i++)
            field[from.x + i, from.y].entity =
                FieldSketch.piece(field.model, EntityTypes.BONUS, (int)(bonuses[i] == 'g' ? BonusTypes.GLIDER : BonusTypes.BOMB));
        if (bonuses != "b")
        {
            field.model.getCell(struck)!.entity = FieldSketch.piece(field.model, EntityTypes.GEM, (int)GemColors.PINK);
            field.model.initializeTargets(new LevelVO { LT = [LevelSketch.collect(Target.CollectTypes.PINK_GEM, 9)] });
        }
        var beside = field[9, 3];
        beside.entity!.addModifier(new EntityModifier { type = (int)EntityModifierTypes.WINDOW, hp = 3 });
        if (isWalled)
            beside.initCellWalls(Directions.LEFT);

        if (bonuses.Length == 1)
            field.tap(from.x, from.y);
        else
            field.swap(from, from + (1, 0));
        field.run(4);

        Assert.False(field[8, 3].hasEntity());
        Assert.Equal(left, beside.entity!.getModifierHitPoints(EntityModifierTypes.WINDOW));
    }

    [Fact]
    public void aTargetThatAGliderHasReachedIsOpenToTheNext()
    {
        var field = new BonusField("gYBGMPY", "BGMPYBG", "MPYBGMP", "gYBGMPY");
        field[6, 1].entity = FieldSketch.piece(field.model, EntityTypes.COOKIE, 3, hp: 3);
        field.model.initializeTargets(new LevelVO { LT = [LevelSketch.collect(Target.CollectTypes.COOKIE, 9)] });
        foreach (var y in (int[])[0, 3])
        {
            field.tap(0, y);
            field.run(3);
        }
        Assert.Equal(1, field[6, 1].entity!.hp);
    }

    [Fact]
    public void theBombsOfARainbowGoOffOneAfterAnother()
    {
        var field = new BonusField("rbYYRYYB", "YYRYYBYY", "RBYBRYBR");
        field.swap((0, 0), (1, 0));
        field.run(2.45);
        var steps = field.model.getAllCells().Where(static cell => cell.hasBonusOfType(BonusTypes.BOMB))
            .Select(static cell => cell.entity!.stepsToActivate).ToList();
        Assert.Equal(12, steps.Count);
        Assert.True(steps.Distinct().Count() > 2);
    }

    [Fact]
    public void rainbowWithABombSparesTheColorThatIsCollected()
    {
        var field = new BonusField("rbBB", "BBRB", "BRBB");
        field.model.initializeTargets(
            new LevelVO { LT = [LevelSketch.collect(Target.CollectTypes.BLUE_GEM, 99), LevelSketch.collect(Target.CollectTypes.BOMB, 9)] });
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

    [Fact]
    public void twoBombsLeaveTheWallsAroundTheirArea()
    {
        string[] rows = [.. Enumerable.Repeat("RYBGMPRYB", 9)];
        var (blown, told) = (new BonusField(rows), new BonusField(rows));
        foreach (var field in new[] { blown, told })
        {
            field[4, 4].entity = FieldSketch.piece(field.model, EntityTypes.BONUS, (int)BonusTypes.BOMB);
            field[4, 4].entity!.setDoubleBonusType(BonusTypes.BOMB, BonusTypes.BOMB);
            foreach (var cell in field.model.getAllCells())
                cell.initCellWalls(ALL);
        }
        var area = new SuperExplosionPattern().getExplodeAreaByPattern(told[4, 4], EntityExplosionTypes.BOMB_BOMB);
        blown[4, 4].entity!.isBonusActive = true;
        blown.run(1);
        Assert.Equal(36, area.Count);
        foreach (var cell in told.model.getAllCells())
            if (cell != told[4, 4])
                Assert.Equal(wallsOf(blown.model.getCell(cell.positionInModel)!), wallsOf(cell));
    }

    [Theory]
    [InlineData(EntityExplosionTypes.ROCKET_V, 1, 0, "UP, DOWN")]
    [InlineData(EntityExplosionTypes.ROCKET_H, 1, 0, "LEFT, RIGHT")]
    [InlineData(EntityExplosionTypes.JET, 1, 0, "DOWN")]
    [InlineData(EntityExplosionTypes.JET, 1, 1, "UP")]
    [InlineData(EntityExplosionTypes.JET, 0, 2, "RIGHT")]
    [InlineData(EntityExplosionTypes.JET_JET, 0, 2, "RIGHT, UP")]
    [InlineData(EntityExplosionTypes.JET_JET, 1, 1, "LEFT, RIGHT, UP, DOWN")]
    [InlineData(EntityExplosionTypes.PIE, 2, 2, "LEFT, RIGHT, UP, DOWN")]
    [InlineData(EntityExplosionTypes.RAINBOW, 2, 2, "")]
    public void eachBlastTearsDownItsOwnWalls(EntityExplosionTypes blast, int x, int y, string gone)
    {
        var model = FieldSketch.build("RYB", "GMP", "YBG");
        model.getCell(x, y)!.initCellWalls(ALL);
        ExplosionWalls.removeWallByExplosion(model.getCell(x, y), model.getCell(1, 1)!, blast);
        Assert.Equal(ALL & ~(gone == "" ? 0 : Enum.Parse<Directions>(gone)), wallsOf(model.getCell(x, y)!));
    }

    [Theory]
    [InlineData(EntityExplosionTypes.ROCKET_V, EntityExplosionTypes.BOMB, "UP, DOWN")]
    [InlineData(EntityExplosionTypes.NONE, EntityExplosionTypes.ROCKET_H, "LEFT, RIGHT")]
    [InlineData(EntityExplosionTypes.JET, EntityExplosionTypes.NONE, "LEFT, RIGHT, UP, DOWN")]
    [InlineData(EntityExplosionTypes.RAINBOW_JET, EntityExplosionTypes.BOMB, "")]
    public void whatGoesOffTearsDownWallsOfItsOwnCell(EntityExplosionTypes blast, EntityExplosionTypes standIn, string gone)
    {
        var cell = FieldSketch.build("R").getCell(0, 0)!;
        cell.initCellWalls(ALL);
        ExplosionWalls.removeCentralCellWallByExplosion(cell, blast, standIn);
        Assert.Equal(ALL & ~(gone == "" ? 0 : Enum.Parse<Directions>(gone)), wallsOf(cell));
    }

    [Fact]
    public void boostersComeToCellsWhereNothingIsInTheWay()
    {
        var model = FieldSketch.build("RYBG");
        add(0, CellModifierTypes.GRASS);
        add(0, CellModifierTypes.WOOD_BOX);
        add(1, CellModifierTypes.TILES);
        add(1, CellModifierTypes.HIDDEN_STATUE);
        add(3, CellModifierTypes.WALLPAPER);
        Assert.Equal([1, 2], RandomCells.getCellsForPreGameBooster(model).Select(static cell => cell.positionInModel.x));
        add(2, CellModifierTypes.CAT);
        Assert.Equal(1, RandomCells.getRandomCellForPreGameBooster(model)!.positionInModel.x);
        add(1, CellModifierTypes.PIE);
        Assert.Null(RandomCells.getRandomCellForPreGameBooster(model));

        void add(int column, CellModifierTypes type) =>
            model.getCell(column, 0)!.addModifier(new CellModifier { type = (int)type, hp = 1 });
    }

    [Fact]
    public void wavesOfPiesEndTogether()
    {
        var model = FieldSketch.build("RYBGMPRYB");
        var dealer = new PieWaveDamageDealer(model.clock);
        var log = "";
        dealer.applyDamage(model.getCell(0, 0)!, [model.getCell(0, 0)!, model.getCell(6, 0)!], _ => log += "a", () => log += "A");
        model.clock.advance(0.2);
        dealer.applyDamage(model.getCell(8, 0)!, [model.getCell(8, 0)!, model.getCell(0, 0)!], _ => log += "b", () => log += "B");
        for (var frame = 0; frame < 60; frame++)
            model.clock.advance(1 / 60.0);
        Assert.Equal("abab" + "AB", log);
    }

    [Fact]
    public void aGliderSaysWhereItFliesAndThatItHasStruckThere()
    {
        var field = new BonusField("RYBGM", "GMgYB", "YBGMP");
        var told = new List<(string, Cell)>();
        field.runner.onBehaviourCreated += behaviour =>
        {
            var glider = (GliderBehaviour)behaviour;
            glider.onTargetSelected += cell => told.Add(("flies", cell));
            glider.onDamageAppliedToTargetCell +=
                cell => told.Add((cell.hasEntity() && !cell.entity.isDestroyed() ? "misses" : "strikes", cell));
        };
        field.tap(2, 1);
        field.run(3);
        Assert.Equal(["flies", "strikes"], told.Select(static one => one.Item1));
        Assert.Same(told[0].Item2, told[1].Item2);
    }

    private static Directions wallsOf(Cell cell) =>
        new[] { Directions.LEFT, Directions.RIGHT, Directions.UP, Directions.DOWN }.Where(side => cell.getCellWalls(side))
            .Aggregate((Directions)0, static (all, side) => all | side);

    private static Directions wallsInwards(GridPosition at) =>
        (at.x > 0 ? Directions.LEFT : 0) | (at.x < 2 ? Directions.RIGHT : 0) | (at.y > 0 ? Directions.UP : 0) | (at.y < 2
            ? Directions.DOWN
            : 0);
}
