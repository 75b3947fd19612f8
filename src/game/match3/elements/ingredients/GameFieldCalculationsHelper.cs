using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Elements.Ingredients;

/// <summary>Finds the places at which ingredients leave the field; an arrow under each shows them.</summary>
public static class GameFieldCalculationsHelper
{
    public static List<GridPosition> getPositionsWithIngredientArrows(LevelModel model, bool doWeHaveIngredientCatch) =>
        doWeHaveIngredientCatch ? findIngredientCatchPositions(model) : findLowerCellsWithoutPortals(model);

    public static List<GridPosition> findIngredientCatchPositions(LevelModel model) =>
        [.. model.getAllCellsWithModifier(CellModifierTypes.INGREDIENT_CATCH).Select(static cell => cell.positionInModel)];

    /// <summary>The lowest cell of each column; where a portal leads on from there, the next one up that lies over a gap.</summary>
    public static List<GridPosition> findLowerCellsWithoutPortals(LevelModel model)
    {
        var positions = new List<GridPosition>();
        for (var x = 0; x < model.levelSize.x; x++)
            if (model.getColumn(x)
                .FindLast(cell => cell.isAllowedToShowIngredientArrows()
                    && !model.isCellExist(cell.positionInModel + (0, 1))) is { } lowest)
                positions.Add(lowest.positionInModel);
        return positions;
    }

    /// <summary>For each column the lowest row with a cell, or -1.</summary>
    public static int[] getLowerFieldIndecies(LevelModel model)
    {
        var rows = new int[model.levelSize.x];
        for (var x = 0; x < rows.Length; x++)
            rows[x] = model.getColumn(x) is [.., var lowest] ? lowest.positionInModel.y : -1;
        return rows;
    }
}
