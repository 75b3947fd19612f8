using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;

namespace Velmora.Game.Match3.Elements.Ingredients;

/// <summary>Measures how far the ingredients still are from being collected.</summary>
public static class IngredientHelper
{
    /// <summary>The rows between all ingredients and their catchers. One that is still to come counts as the height of the field.</summary>
    public static int calculateDistanceToIngredientCatchers(LevelModel model, Target target)
    {
        var ingredients = findAllIngredients(model).ToList();
        var catchers = findCatchers(model);
        return Math.Max(0, target.getTargetCount() - ingredients.Count) * model.levelSize.y
            + ingredients.Sum(cell => Math.Abs(getNearestCatcher(cell, catchers).y - cell.positionInModel.y));
    }

    public static IEnumerable<Cell> findAllIngredients(LevelModel model) => model.getAllCells().Where(static cell => cell.hasIngredient());

    public static bool doesGameFieldContainIngredientCatcher(LevelModel model) =>
        model.haveModifiersOfType(CellModifierTypes.INGREDIENT_CATCH);

    /// <summary>The cells under which players see that ingredients leave; none where no goal asks for any.</summary>
    public static IEnumerable<Cell> findExits(LevelModel model) =>
        model.targets?.levelTargets.Values.Any(static target => target.isIngredient()) == true
            ? findCatchers(model).Select(at => model.getCell(at)!)
            : [];

    /// <summary>The nearest catcher of the ingredient's own column; one of another column only where its own has none.</summary>
    private static GridPosition getNearestCatcher(Cell cell, List<GridPosition> catchers)
    {
        var own = catchers.FindAll(catcher => catcher.x == cell.positionInModel.x);
        return (own.Count > 0 ? own : catchers)
            .OrderBy(catcher => distance(catcher - cell.positionInModel))
            .FirstOrDefault(cell.positionInModel + new GridPosition(0, 1));
    }

    private static int distance(GridPosition way) => way.x * way.x + way.y * way.y;

    private static List<GridPosition> findCatchers(LevelModel model) =>
        GameFieldCalculationsHelper.getPositionsWithIngredientArrows(model, doesGameFieldContainIngredientCatcher(model));
}
