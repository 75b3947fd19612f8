using Velmora.Game.Match3.Matching.M3Core;

namespace Velmora.Game.Match3.Model;

/// <summary>Searches the field for kinds of elements and pieces, and turns it into bits for the pattern search.</summary>
public static class LevelModelExtMethods
{
    public static IEnumerable<CellModifier> getAllModifiersByType(this LevelModel levelModel, CellModifierTypes type)
    {
        foreach (var cell in levelModel.getAllCells())
            if (cell.getModifierByType(type) is { } modifier)
                yield return modifier;
    }

    public static IEnumerable<EntityModifier> getAllModifiersByType(this LevelModel levelModel, EntityModifierTypes type)
    {
        foreach (var cell in levelModel.getAllCells())
            if (cell.entity?.getModifierByType(type) is { } modifier)
                yield return modifier;
    }

    public static IEnumerable<Cell> getAllCellsWithModifier(this LevelModel levelModel, CellModifierTypes type)
    {
        foreach (var cell in levelModel.getAllCells())
            if (cell.hasModifier(type))
                yield return cell;
    }

    public static bool haveModifiersOfType(this LevelModel levelModel, CellModifierTypes type)
    {
        foreach (var cell in levelModel.getAllCells())
            if (cell.hasModifier(type))
                return true;
        return false;
    }

    public static bool haveModifiersOfType(this LevelModel levelModel, EntityModifierTypes type)
    {
        foreach (var cell in levelModel.getAllCells())
            if (cell.entity != null && cell.entity.hasModifier(type))
                return true;
        return false;
    }

    public static bool haveEntitiesOfType(this LevelModel levelModel, EntityTypes type)
    {
        foreach (var cell in levelModel.getAllCells())
            if (cell.entity?.entityType == type)
                return true;
        return false;
    }

    /// <summary>The bits of each of the colours that has a piece on the field.</summary>
    public static List<(GemColors color, BitwiseGameField field)> transformGameFieldToBitwiseGameFields(
        this LevelModel levelModel, IEnumerable<GemColors> colors) =>
        [.. colors.Select(color => (color, levelModel.asBitwiseGamefield(color))).Where(static pair => !pair.Item2.isEmpty())];

    /// <summary>The bits of one colour, for a search of its own; <see cref="BitwiseGameFields"/> reads all colours at once.</summary>
    public static BitwiseGameField asBitwiseGamefield(this LevelModel levelModel, GemColors color)
    {
        var field = new BitwiseGameField
        {
            maxColumns = levelModel.levelSize.x,
            maxRows = levelModel.levelSize.y,
            rows = levelModel.createRows(color),
            unmovable = levelModel.getUnmovablePartOfGamefield(),
        };
        field.truncate();
        return field;
    }

    /// <summary>One number for each row, with a bit for each column where a piece of that colour can be matched.</summary>
    public static int[] createRows(this LevelModel levelModel, GemColors color)
    {
        var rows = new int[levelModel.levelSize.y];
        foreach (var cell in levelModel.getAllCells())
            if (cell.entity is { } entity && entity.gemColor == color && entity.hasColor() && !cell.isHidden()
                && entity.canBeMached() && !entity.isBlockedForActionWithoutNullCheck())
                rows[cell.positionInModel.y] |= 1 << cell.positionInModel.x;
        return rows;
    }

    /// <summary>One number for each row, with a bit for each column where nothing can be swapped.</summary>
    public static int[] getUnmovablePartOfGamefield(this LevelModel levelModel)
    {
        var rows = new int[levelModel.levelSize.y];
        for (var y = 0; y < rows.Length; y++)
            for (var x = 0; x < levelModel.levelSize.x; x++)
                if (levelModel.getCell(x, y) is not { } cell || cell.isBlockByCellModifier()
                    || cell.entity is { } entity && !entity.canBeSwiched())
                    rows[y] |= 1 << x;
        return rows;
    }
}
