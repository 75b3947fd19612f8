using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Fill.Algorithm;

/// <summary>A move, or a finished shape, that the refill builds on the field.</summary>
public sealed class GFF_CombinationData
{
    public GemColors color;

    /// <summary>What it makes.</summary>
    public BonusTypes type;

    /// <summary>What it is worth to the player.</summary>
    public float worth;

    /// <summary>Its cells in the order in which they were added.</summary>
    public readonly List<GFF_CellIntoCombinationData> cells = [];

    /// <summary>The kinds that could have been built instead, its own among them.</summary>
    public readonly List<BonusTypes> choosedFromTypes = [];

    /// <summary>The cell from which it is built, or none.</summary>
    public GFF_CellIntoCombinationData? getStartCellInCombination()
    {
        foreach (var cell in cells)
            if (cell.isStartInCombination)
                return cell;
        return null;
    }

    public void addCell(Cell cell, bool isStartCell) => cells.Add(new(cell, isStartCell, cell.positionInModel));

    /// <summary>Takes a cell out, once.</summary>
    public void removeCell(Cell cell)
    {
        var index = cells.FindIndex(added => added.cellObj == cell);
        if (index >= 0)
            cells.RemoveAt(index);
    }

    /// <summary>Notes what is built, and of which colour.</summary>
    public void addCombinatonData(GemColors combColor, PossiblePatternData patternData, IReadOnlyList<PossiblePatternData> possibleCombination)
    {
        color = combColor;
        type = patternData.type;
        worth = patternData.patternWorth;
        for (var i = 0; i < possibleCombination.Count; i++)
            choosedFromTypes.Add(possibleCombination[i].type);
    }

    /// <summary>Forgets everything but the cells.</summary>
    public void clearBaseData()
    {
        color = GemColors.NONE;
        type = BonusTypes.NONE;
        worth = 0;
        choosedFromTypes.Clear();
    }

    public void clear()
    {
        clearBaseData();
        cells.Clear();
    }

    /// <summary>Makes room for another try from the same cell.</summary>
    public void clearExceptStartCell()
    {
        clearBaseData();
        cells.RemoveAll(static cell => !cell.isStartInCombination);
    }

    public GFF_CombinationData copy()
    {
        var copy = new GFF_CombinationData { color = color, type = type, worth = worth };
        copy.cells.AddRange(cells);
        copy.choosedFromTypes.AddRange(choosedFromTypes);
        return copy;
    }
}
