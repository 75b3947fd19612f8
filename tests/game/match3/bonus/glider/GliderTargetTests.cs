using Velmora.Engine;
using Velmora.Game.Match3.Bonus.Glider;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;
using Velmora.Tests.Game.Match3.Engine;
using Velmora.Tests.Game.Match3.Model;
using Xunit;

namespace Velmora.Tests.Game.Match3.Bonus.Glider;

public class GliderTargetTests
{
    private static readonly GridPosition _glider = (3, 3);

    private readonly LevelModel _model = FieldSketch.build("YBGMPYB", "GMPYBGM", "PYBGMPY", "YBGgPYB", "GMPYBGM", "PYBGMPY", "YBGMPYB");

    [Fact]
    public void withoutGoalsItRemovesWhatStandsMostInTheWay()
    {
        put(CellModifierTypes.WALLPAPER, 1, (0, 0));
        put(CellModifierTypes.WOOD_BOX, 1, (1, 0));
        cover(EntityModifierTypes.CHAIN, 1, (2, 0));
        cover(EntityModifierTypes.ICE, 1, (3, 0));
        replace((4, 0), EntityTypes.COOKIE, 1, hp: 1);
        replace((5, 0), EntityTypes.COOKIE, 3, hp: 3);
        replace((6, 0), EntityTypes.BONUS, (int)BonusTypes.BOMB);

        Assert.Equal([(0, 0), (2, 0), (3, 0), (1, 0), (5, 0), (4, 0), (6, 0)], choose(7));
    }

    [Fact]
    public void withoutGoalsWhatBringsMostComesBeforeWhatIsOnlyInTheWay()
    {
        cover(EntityModifierTypes.CHAIN, 1, (0, 0));
        replace((1, 0), EntityTypes.NUT, 0, hp: 2);
        put(CellModifierTypes.FLOWER_BOX, 2, (2, 0));
        put(CellModifierTypes.FLOWER_BOX, 3, (3, 0));
        replace((4, 0), EntityTypes.ADDITIONAL_MOVES, (int)GemColors.RED, hp: 1);

        Assert.Equal([(4, 0), (3, 0), (2, 0), (1, 0), (0, 0)], choose(5));
    }

    /// <summary>The element that takes most hits comes first; reserved cells leave the others to the next gliders.</summary>
    [Fact]
    public void goalsComeBeforeEverythingElseTheWantedOneFirst()
    {
        aimFor(LevelSketch.collect(Target.CollectTypes.RED_GEM, 5),
            new RawTarget { type = (int)Target.Types.REMOVE, subtype = (int)Target.RemoveTypes.ICE, limit = 9 });
        put(CellModifierTypes.WALLPAPER, 1, (0, 0));
        cover(EntityModifierTypes.ICE, 1, (1, 0));
        cover(EntityModifierTypes.ICE, 2, (2, 0));
        replace((6, 6), EntityTypes.GEM, (int)GemColors.RED);

        Assert.Equal([(2, 0), (1, 0), (6, 6), (0, 0)], choose(4, preferred: 1));
        Assert.Equal([(6, 6)], choose(1, preferred: 0));
    }

    [Fact]
    public void ingredientsAreHelpedDownUnlessTheyAreHeldThemselves()
    {
        aimFor(LevelSketch.collect(Target.CollectTypes.INGREDIENT_1, 2));
        replace((1, 1), EntityTypes.INGREDIENT, (int)IngredientTypes.INGREDIENT_1);
        Assert.Equal([(1, 2)], choose(1));

        replace((5, 5), EntityTypes.INGREDIENT, (int)IngredientTypes.INGREDIENT_1);
        cover(EntityModifierTypes.CHAIN, 1, (5, 5));
        Assert.Equal([(5, 5)], choose(1));
    }

    [Fact]
    public void anIngredientOverAPortalIsHelpedAtItsOtherEnd()
    {
        aimFor(LevelSketch.collect(Target.CollectTypes.INGREDIENT_1, 2));
        replace((1, 1), EntityTypes.INGREDIENT, (int)IngredientTypes.INGREDIENT_1);
        replace((1, 2), EntityTypes.KEY, 0);
        _model.getCell(1, 1)!.portalAdditionalData = new PortalAdditionalData { isInType = true, supporterPosition = new(5, 5) };
        Assert.Equal([(5, 5)], choose(1));
    }

    /// <summary>A match destroys its pieces in the step in which the glider takes off, and they are cleared away after it.</summary>
    [Fact]
    public void itDoesNotFlyToWhatAMatchHasJustDestroyed()
    {
        aimFor(LevelSketch.collect(Target.CollectTypes.RED_GEM, 5));
        foreach (var at in new GridPosition[] { (0, 0), (1, 0), (2, 0), (6, 6) })
            replace(at, EntityTypes.GEM, (int)GemColors.RED);
        for (var x = 0; x < 3; x++)
            _model.getCell(x, 0)!.destroyEntity();

        Assert.Equal([(6, 6)], choose(1));
    }

    /// <summary>Its own cell, the cells that its take-off strikes, and what is hidden.</summary>
    [Fact]
    public void someCellsAreNeverChosen()
    {
        aimFor(LevelSketch.collect(Target.CollectTypes.RED_GEM, 5));
        foreach (var at in new GridPosition[] { (3, 2), (2, 3), (6, 0), (0, 6) })
            replace(at, EntityTypes.GEM, (int)GemColors.RED);
        put(CellModifierTypes.COLORED_WALL, 1, (6, 0));
        put(CellModifierTypes.WALLPAPER, 1, (3, 1));
        put(CellModifierTypes.FLOWER_BOX, 1, (0, 1));
        replace((6, 1), EntityTypes.KEY, 0);

        var chosen = choose(60);

        Assert.Equal((0, 6), chosen[0]);
        Assert.Equal(49 - 1 - 4 - 4, chosen.Distinct().Count());
        Assert.Empty(chosen.Intersect([(6, 0), (3, 1), (0, 1), (6, 1)]));
    }

    [Fact]
    public void thePlankThatIsNearestToBreakingComesFirst()
    {
        aimFor(new RawTarget { type = (int)Target.Types.REMOVE, subtype = (int)Target.RemoveTypes.WOODEN_PLANK, limit = 9 });
        put(CellModifierTypes.WOODEN_PLANK, 3, (0, 0));
        put(CellModifierTypes.WOODEN_PLANK, 1, (1, 0));
        put(CellModifierTypes.WOODEN_PLANK, 2, (2, 0));
        Assert.Equal([(1, 0), (2, 0), (0, 0)], choose(3));
    }

    [Fact]
    public void fromCarpetItFliesToWhereThereIsNone()
    {
        aimFor(new RawTarget { type = (int)Target.Types.REMOVE, subtype = (int)Target.RemoveTypes.CARPET, limit = 9 });
        foreach (var cell in _model.getAllCells())
            if (cell.positionInModel != (0, 0))
                cell.addModifier(new CellModifier { type = (int)CellModifierTypes.CARPET, hp = 1 });
        Assert.Equal([(0, 0)], choose(1));
    }

    /// <summary>Testers set it once and go on to the next level.</summary>
    [Fact]
    public void theNumberOfTargetsLastsFromLevelToLevel()
    {
        using var world = new World();
        var first = new GliderTargetSelector(_model);
        first.setNumberOfTargets(3, changePrevious: false);
        Assert.Equal(3, choose(1).Distinct().Count());
        first.returnTargetsToPrevious();
        Assert.Single(choose(1));

        first.setupJetMultiplier(2);
        first.setNumberOfTargets(2, changePrevious: true);
        Assert.Equal(4, choose(1).Distinct().Count());
        first.returnTargetsToPrevious();
        Assert.Equal(2, choose(1).Count);
    }

    private List<GridPosition> choose(int gliders, int preferred = 0)
    {
        var selector = new GliderTargetSelector(_model);
        var jet = _model.getCell(_glider)!;
        List<Cell> beside = [.. _model.getNeighborCells(_glider, false, false)];
        return [.. Enumerable.Range(0, gliders).SelectMany(_ => selector.getGliderTargets(jet, beside, preferred))
            .Select(cell => cell.positionInModel)];
    }

    private void aimFor(params RawTarget[] targets) => _model.initializeTargets(new LevelVO { LT = targets });

    private void put(CellModifierTypes type, int hp, GridPosition at)
    {
        var cell = _model.getCell(at)!;
        if (type is not CellModifierTypes.COLORED_WALL)
            cell.entity = null;
        cell.addModifier(new CellModifier { type = (int)type, hp = hp });
    }

    private void cover(EntityModifierTypes type, int hp, GridPosition at) =>
        _model.getCell(at)!.entity!.addModifier(new EntityModifier { type = (int)type, hp = hp });

    private void replace(GridPosition at, EntityTypes type, int subtype, int hp = 0) =>
        _model.getCell(at)!.entity = FieldSketch.piece(_model, type, subtype, hp);
}
