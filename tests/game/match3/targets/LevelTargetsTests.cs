using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;
using Velmora.Tests.Game.Match3.Engine;
using Velmora.Tests.Game.Match3.Model;
using Xunit;
using static Velmora.Game.Match3.Model.CellData;

namespace Velmora.Tests.Game.Match3.Targets;

public class LevelTargetsTests
{
    private readonly LevelTargets _targets = new();

    [Fact]
    public void rocketCountsForEveryGoalThatAsksForIt()
    {
        add(Target.Types.COLLECT, (int)Target.CollectTypes.ROCKET);
        add(Target.Types.COLLECT, (int)Target.CollectTypes.BOMB);
        add(Target.Types.COLLECT, (int)Target.CollectTypes.BONUS);

        var counted = _targets.tryCollectTarget(new CellDamageData { type = DamageType.BONUS, bonusType = BonusTypes.ROCKET_H });

        Assert.Equal([0, 2], counted.Select(data => data.targetKey));
    }

    [Theory]
    [InlineData(Target.Types.COLLECT, (int)Target.CollectTypes.RED_GEM, DamageType.GEM, true)]
    [InlineData(Target.Types.COLLECT, (int)Target.CollectTypes.YELLOW_GEM, DamageType.GEM, false)]
    [InlineData(Target.Types.COLLECT, (int)Target.CollectTypes.BALL, DamageType.BALL, true)]
    [InlineData(Target.Types.COLLECT, (int)Target.CollectTypes.INGREDIENT_1, DamageType.INGREDIENT, false)]
    [InlineData(Target.Types.REMOVE, (int)Target.RemoveTypes.ICE, DamageType.ENTITY_MODIFIER, true)]
    [InlineData(Target.Types.REMOVE, (int)Target.RemoveTypes.WINDOW, DamageType.ENTITY_MODIFIER, false)]
    [InlineData(Target.Types.REMOVE, (int)Target.RemoveTypes.WOOD_BOX, DamageType.CELL_MODIFIER, true)]
    [InlineData(Target.Types.REMOVE, (int)Target.RemoveTypes.WOOD_BOX, DamageType.GEM, false)]
    public void hitCountsForWhatItReached(Target.Types type, int goal, DamageType reached, bool counts)
    {
        add(type, goal);
        var hit = new CellDamageData { type = reached, gemColor = GemColors.RED, ingredient = IngredientTypes.INGREDIENT_1 };
        if (reached == DamageType.ENTITY_MODIFIER)
            hit.entityModifier = EntityModifierTypes.ICE;
        if (reached == DamageType.CELL_MODIFIER)
            hit.cellModifier = CellModifierTypes.WOOD_BOX;

        Assert.Equal(counts, _targets.tryCollectTarget(hit).Count == 1);
    }

    [Fact]
    public void reachedGoalTakesNoMoreUntilItGrows()
    {
        add(Target.Types.REMOVE, (int)Target.RemoveTypes.WALLPAPER, limit: 1);
        var hit = new CellDamageData { type = DamageType.CELL_MODIFIER, cellModifier = CellModifierTypes.WALLPAPER };
        _targets.tryCollectTarget(hit);
        Assert.Empty(_targets.tryCollectTarget(hit));
        Assert.True(_targets.areAllTargetsCompleted());

        _targets.increaseTargetLimitCountByType(CellModifierTypes.WALLPAPER, 1);
        Assert.False(_targets.areAllTargetsCompleted());
        Assert.Single(_targets.tryCollectTarget(hit));
    }

    /// <summary>One ingredient lies two rows above its catcher, another is still to come.</summary>
    [Fact]
    public void ingredientsAreMeasuredByTheirWay()
    {
        var model = FieldSketch.build("RYB", "GMP", "PRY");
        var cell = model.getCell(0, 0)!;
        cell.entity = FieldSketch.piece(model, EntityTypes.INGREDIENT, (int)IngredientTypes.INGREDIENT_1);
        model.initializeTargets(new LevelVO { LT = [LevelSketch.collect(Target.CollectTypes.INGREDIENT_1, 2)] });
        var targets = model.targets!;
        targets.onGeneratedGameField();
        Assert.Equal((2 + 3, 0), (targets.countTargets(), targets.getTargetPercentage(0)));

        (cell.entity, model.getCell(0, 2)!.entity) = (model.getCell(0, 2)!.entity, cell.entity);
        Assert.Equal(0.4f, targets.getTargetPercentage(0));

        model.getCell(2, 0)!.addModifier(new CellModifier { type = (int)CellModifierTypes.INGREDIENT_CATCH });
        Assert.Equal(2 + 3, targets.countTargets());
    }

    private void add(Target.Types type, int goal, int limit = 5) =>
        _targets.setTargetDataByType(_targets.createTargetByType(type, goal), limit, 0, 5);
}
