using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Elements.Ingredients;

/// <summary>Finds the places at which ingredients leave the field; an arrow under each shows them.</summary>
public static class GameFieldCalculationsHelper
{
    public static List<GridPosition> getPositionsWithIngredientArrows(LevelModel model, bool doWeHaveIngredientCatch) =>
        doWeHaveIngredientCatch ? findIngredientCatchPositions(model) : findLowerCellsWithoutPortals(model);

    public static List<GridPosition> findIngredientCatchPositions(LevelModel model) =>
        [.. model.getAllCellsWithModifier(CellModifierTypes.INGREDIENT_CATCH).Select(static cell => cell.positionInModel)];

    /// <summary>The lowest cell of each column, unless a portal leads on from there.</summary>
    public static List<GridPosition> findLowerCellsWithoutPortals(LevelModel model) =>
    [
        .. model.getAllCells().GroupBy(static cell => cell.positionInModel.x).Select(static column => column.MaxBy(static cell => cell.positionInModel.y)!)
            .Where(static cell => cell.isAllowedToShowIngredientArrows()).Select(static cell => cell.positionInModel),
    ];
}
