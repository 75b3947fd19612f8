using Velmora.Engine;
using Velmora.Game.Match3.Model;
using static Velmora.Game.Match3.Model.CellModifierTypes;

namespace Velmora.Game.Match3.Bonus;

/// <summary>Where a bonus may come onto the field that no match has made.</summary>
public static class RandomCells
{
    /// <summary>Elements that keep no booster off their cell.</summary>
    private static readonly CellModifierTypes[] boosterCellsExceptTypes =
        [PARQUET, GRASS, PORTAL, TILES, OIL, FALL_DOOR, INGREDIENT_CATCH, HIDDEN_STATUE, SPECIAL_ITEM, WALL, SPAWNER];

    /// <summary>A cell on which nothing stands in the way, whatever its piece.</summary>
    public static Cell? getRandomCellForPreGameBooster(LevelModel model) => pick(model, static cell => !cell.hasAnyModifierExcept(boosterCellsExceptTypes));

    /// <summary>A plain piece on a bare cell, for a bonus that a booster brings.</summary>
    public static Cell? getRandomCellForBonus(LevelModel model, List<Cell>? exceptList = null)
    {
        var cell = pick(model, cell => cell.hasEntity() && !cell.hasAnyModifier() && cell.entity!.canShuffle() && exceptList?.Contains(cell) != true);
        if (cell == null)
            Log.error("There is no cell on the map to place the bonus");
        return cell;
    }

    /// <summary>A plain piece of a colour that no goal collects, for the bonuses that come with more moves.</summary>
    public static Cell? getRandomCellForEndGameBooster(LevelModel model)
    {
        var targetColors = model.targets?.getColorTargetsIndexes() ?? [];
        return pick(model, cell => cell.entity is { } entity && entity.canShuffle() && !targetColors.Contains(entity.gemColor));
    }

    private static Cell? pick(LevelModel model, Predicate<Cell> condition)
    {
        var cells = Array.FindAll(model.getAllCells(), condition);
        return cells.Length > 0 ? model.chance.pick(cells) : null;
    }
}
