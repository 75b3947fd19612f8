using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Fill.Fall;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;

namespace Velmora.Game.Match3.Elements.Ingredients;

/// <summary>
/// Makes ingredients of new pieces that stay where they enter: at most one of a kind in a refill and in a column, while the
/// field holds fewer than the level allows at once and its goal still needs more.
/// </summary>
public sealed class IngredientsGeneratorComponent : BaseIngredientComponent
{
    /// <summary>
    /// How many refills must pass after an ingredient before the next of its kind can come, and after how many it surely may.
    /// </summary>
    private const int GENERATION_MIN_DELAY = 1;
    private const int GENERATION_MAX_DELAY = 1;

    private readonly Dictionary<IngredientTypes, IngredientsData> _ingredientsData = [];

    private EntityCreatorAndPool _entityPool = null!;

    public override void initialize(ILevelController controller)
    {
        base.initialize(controller);
        _entityPool = controller.entityPool;
        if (_isActing)
            setupIngredientValues();
    }

    /// <summary>Goes over the pieces of one planned refill.</summary>
    public void checkAddingIngredients(FallGameFieldVO vo)
    {
        if (!_isActing)
            return;
        foreach (var data in vo.entityFallPositionData.Values)
            if (data is { isEntityNew: true, isEntityFromGenerator: false, fallPath.Count: 1 })
                redefineEntityToIngredient(data.entity, data.startFallPosition.x);
        foreach (var data in _ingredientsData.Values)
        {
            data.turnCountdowns = Math.Min(data.turnCountdowns + 1, GENERATION_MAX_DELAY);
            data.canAddNow = canWeAddIngredients(data);
        }
    }

    private void setupIngredientValues()
    {
        _ingredientsData.Clear();
        foreach (var goal in model.targets!.levelTargets.Values)
            if (goal.isIngredient())
                _ingredientsData.TryAdd(goal.getIngredientType(),
                    new IngredientsData(goal, model.possibleIngredientsCount.GetValueOrDefault(goal.getIngredientType())));
    }

    private void redefineEntityToIngredient(Entity entity, int column)
    {
        foreach (var type in _levelIngredientTypes)
        {
            var data = _ingredientsData[type];
            if (!data.canAddNow || model.fieldAnalyst.isHaveIngredientsInColumn(model, type, column)
                || ingredientOnFieldCount(type) >= data.goal.getTargetCount())
                continue;
            _entityPool.modifyEntity(entity, EntityTypes.INGREDIENT, (int)type);
            (data.turnCountdowns, data.canAddNow) = (0, false);
            return;
        }
    }

    private bool canWeAddIngredients(IngredientsData data) =>
        data.turnCountdowns >= GENERATION_MIN_DELAY
        && ingredientOnFieldCount(data.goal.getIngredientType()) < data.possibleFieldCount
        && (data.turnCountdowns == GENERATION_MAX_DELAY
            || model.chance.range(data.turnCountdowns, GENERATION_MAX_DELAY + 1) == GENERATION_MAX_DELAY);

    private int ingredientOnFieldCount(IngredientTypes type)
    {
        var count = 0;
        foreach (var cell in model.getAllCells())
            if (cell.hasIngredientOfType(type))
                count++;
        return count;
    }

    /// <summary>How it stands with one kind.</summary>
    private sealed class IngredientsData(Target goal, int possibleFieldCount)
    {
        public readonly Target goal = goal;

        /// <summary>The most that the field may hold at once.</summary>
        public readonly int possibleFieldCount = possibleFieldCount;

        /// <summary>Refills since the last one came.</summary>
        public int turnCountdowns;

        /// <summary>Whether the next refill may bring one; none comes with the first.</summary>
        public bool canAddNow;
    }
}
