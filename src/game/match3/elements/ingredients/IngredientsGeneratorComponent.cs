using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Fill.Fall;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;

namespace Velmora.Game.Match3.Elements.Ingredients;

/// <summary>
/// Makes ingredients of new pieces that stay where they enter: at most one of a kind in a refill and in a column, while the
/// field holds fewer than the level allows at once and its goal still needs more.
/// </summary>
public sealed class IngredientsGeneratorComponent : BaseComponent
{
    private readonly List<Target> _goals = [];

    /// <summary>The kinds for which the last refill has left room; none before the first.</summary>
    private readonly HashSet<IngredientTypes> _canAddNow = [];

    private EntityCreatorAndPool _entityPool = null!;

    public override void initialize(ILevelController controller)
    {
        base.initialize(controller);
        _entityPool = controller.entityPool;
        _goals.AddRange(model.targets?.levelTargets.Values.Where(static goal => goal.isIngredient()).DistinctBy(static goal => goal.collectGoal) ?? []);
    }

    public void checkAddingIngredients(FallGameFieldVO vo)
    {
        foreach (var data in vo.entityFallPositionData.Values)
            if (_canAddNow.Count > 0 && data is { isEntityNew: true, isEntityFromGenerator: false, fallPath.Count: 1 })
                redefineEntityToIngredient(data.entity, data.startFallPosition.x);
        _canAddNow.Clear();
        foreach (var goal in _goals)
            if (ingredientOnFieldCount(goal.getIngredientType()) < model.possibleIngredientsCount.GetValueOrDefault(goal.getIngredientType()))
                _canAddNow.Add(goal.getIngredientType());
    }

    private void redefineEntityToIngredient(Entity entity, int column)
    {
        foreach (var goal in _goals)
        {
            var type = goal.getIngredientType();
            if (!_canAddNow.Contains(type) || model.fieldAnalyst.isHaveIngredientsInColumn(model, type, column) || ingredientOnFieldCount(type) >= goal.getTargetCount())
                continue;
            _entityPool.modifyEntity(entity, EntityTypes.INGREDIENT, (int)type);
            _canAddNow.Remove(type);
            return;
        }
    }

    private int ingredientOnFieldCount(IngredientTypes type)
    {
        var count = 0;
        foreach (var cell in model.getAllCells())
            if (cell.hasIngredientOfType(type))
                count++;
        return count;
    }
}
