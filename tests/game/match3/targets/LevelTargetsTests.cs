using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;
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

    private void add(Target.Types type, int goal, int limit = 5) =>
        _targets.setTargetDataByType(_targets.createTargetByType(type, goal), limit, 0, 5);
}
