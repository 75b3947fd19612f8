using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Matching.Patterns;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Matching;

/// <summary>Decides what a group of one colour forms, and which of two matches counts for more.</summary>
public sealed class CombinationComparer : BaseComponent
{
    private readonly List<Combination?> _rearrangedList = [];

    /// <summary>Most searches find nothing, and then nothing is allocated.</summary>
    private readonly List<Combination> _noCombinations = [];

    /// <summary>Ranks as hints do: a flat rainbow before an upright one, and large shapes before small ones of their kind.</summary>
    public bool searchForHint;

    /// <summary>
    /// One match for each group that fits a pattern, the strongest first. Left out are matches with a falling piece or
    /// with a cell blocked for matching.
    /// </summary>
    public List<Combination> compareAndNormalizeRawCombination(List<RawCombination> rawCombinationsPool)
    {
        List<Combination>? combinations = null;
        foreach (var group in rawCombinationsPool)
            if (classify(group) is { } combination && !isBusy(combination))
                (combinations ??= []).Insert(placeFor(combination, combinations), combination);
        return combinations ?? _noCombinations;
    }

    /// <summary>Of two moves into the same cell that share pieces of one colour, keeps the stronger. Turns the order of the list round.</summary>
    public List<Combination> removeSameSimpleCombinations(List<Combination> combinations) => removeOverlaps(combinations, onlySameMove: true);

    /// <summary>Of two matches that share a cell, keeps the stronger. Turns the order of the list round.</summary>
    public List<Combination> removeCombinationsWithSameCells(List<Combination> combinations) => removeOverlaps(combinations, onlySameMove: false);

    /// <summary>The rank of a hint; a smaller number wins.</summary>
    public static int convertTypeToHintPriority(BonusTypes currentType, int cellsForConvertation, bool horizontal)
    {
        var priority = BonusPriority.of(currentType);
        return currentType switch
        {
            BonusTypes.GLIDER when cellsForConvertation != 5 => priority + 1,
            BonusTypes.BOMB when cellsForConvertation != 6 => priority + 1,
            BonusTypes.RAINBOW when !horizontal => priority + 1,
            _ => priority,
        };
    }

    /// <summary>1 when the current match counts for more than the previous one, 0 when both are equal, else -1.</summary>
    public int cmpCombinationPriorityHigher(Combination current, Combination previous) => Math.Sign(priority(previous) - priority(current));

    private int priority(Combination combination) => priority(combination.type, combination.cells.Count, combination.isVertical);

    private int priority(BonusTypes type, int cells, bool isVertical) =>
        searchForHint ? convertTypeToHintPriority(type, cells, !isVertical) : BonusPriority.of(type);

    /// <summary>Keeps matches of equal rank in the order in which they were found.</summary>
    private int placeFor(Combination combination, List<Combination> combinations)
    {
        var place = combinations.Count;
        while (place > 0 && cmpCombinationPriorityHigher(combination, combinations[place - 1]) > 0)
            place--;
        return place;
    }

    private static bool isBusy(Combination combination)
    {
        foreach (var cell in combination.cells)
            if (cell.entity!.behaveComponent.isFalling || cell.getBlockStatus(BlockPurpose.MATCHING))
                return true;
        return false;
    }

    private Combination? classify(RawCombination group)
    {
        Combination? best = null;
        var bestPriority = int.MaxValue;
        foreach (var pattern in PatternsOfCombinations.patternsPool)
            foreach (var (size, offsets) in pattern.getVariations())
            {
                var type = pattern.typeToConvert();
                if (type == BonusTypes.ROCKET_V && size.x == 1)
                    type = BonusTypes.ROCKET_H;
                var rank = priority(type, offsets.Length, size.x == 1);
                if (rank >= bestPriority)
                    continue;
                for (var x = 0; x <= group.matrixSize.x - size.x && rank < bestPriority; x++)
                    for (var y = 0; y <= group.matrixSize.y - size.y; y++)
                        if (fits(group, offsets, x, y))
                        {
                            bestPriority = rank;
                            best ??= new Combination { color = group.combinationColor, switchCell = group.activeCell };
                            best.type = type;
                            put(best, group, offsets, x, y);
                            break;
                        }
            }
        if (best != null)
            addRest(best, group);
        return best;
    }

    private static bool fits(RawCombination group, GridPosition[] offsets, int x, int y)
    {
        foreach (var offset in offsets)
            if (cellAt(group, offset, x, y) == null)
                return false;
        return true;
    }

    private static void put(Combination combination, RawCombination group, GridPosition[] offsets, int x, int y)
    {
        combination.cells.Clear();
        combination.convertationLackingCell = null;
        foreach (var offset in offsets)
        {
            var cell = cellAt(group, offset, x, y)!;
            combination.cells.Add(cell);
            if (CombinationPatternBase.isMarked(offset))
                combination.convertationLackingCell = cell;
        }
    }

    /// <summary>The match takes every cell with it that any pattern covers.</summary>
    private void addRest(Combination combination, RawCombination group)
    {
        if (combination.cells.Count == group.tempCells.Count)
            return;
        foreach (var pattern in PatternsOfCombinations.patternsPool)
            foreach (var (size, offsets) in pattern.getVariations())
                for (var x = 0; x <= group.matrixSize.x - size.x; x++)
                    for (var y = 0; y <= group.matrixSize.y - size.y; y++)
                        if (fits(group, offsets, x, y))
                            foreach (var offset in offsets)
                                if (cellAt(group, offset, x, y) is { } cell && !combination.cells.Contains(cell))
                                    combination.cells.Add(cell);
    }

    private static Cell? cellAt(RawCombination group, GridPosition offset, int x, int y)
    {
        var place = CombinationPatternBase.withoutMark(offset);
        return group.rawCellMatrix[x + place.x, y + place.y];
    }

    private List<Combination> removeOverlaps(List<Combination> combinations, bool onlySameMove)
    {
        _rearrangedList.Clear();
        for (var i = combinations.Count - 1; i >= 0; i--)
            _rearrangedList.Add(combinations[i]);

        for (var i = _rearrangedList.Count - 1; i >= 0; i--)
            while (_rearrangedList[i] is { } combination && findOverlap(combination, i + 1, onlySameMove) is var other and >= 0)
                _rearrangedList[cmpCombinationPriorityHigher(combination, _rearrangedList[other]!) < 1 ? i : other] = null;

        combinations.Clear();
        foreach (var combination in _rearrangedList)
            if (combination != null)
                combinations.Add(combination);
        return combinations;
    }

    /// <summary>The first later entry that shares the first shared cell, or -1.</summary>
    private int findOverlap(Combination combination, int start, bool onlySameMove)
    {
        foreach (var cell in combination.cells)
            for (var i = start; i < _rearrangedList.Count; i++)
                if (_rearrangedList[i] is { } other
                    && (!onlySameMove || other.switchCell == combination.switchCell && other.color == combination.color)
                    && other.cells.Contains(cell))
                    return i;
        return -1;
    }
}
