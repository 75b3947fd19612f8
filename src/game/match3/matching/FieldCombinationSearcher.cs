using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Matching;

/// <summary>
/// Finds the connected groups of one colour that are large enough to match. Walls, falling pieces and blocked cells don't
/// matter here. The list that a search returns holds until the next search.
/// </summary>
public sealed class FieldCombinationSearcher : CombinationSearcher
{
    private readonly List<RawCombination> _rawCombinations = [];
    private readonly List<RawCombination> _spare = [];
    private readonly Stack<Cell> _neighborsStack = new(100);

    /// <summary>For each cell the number of the search that last took it.</summary>
    private int[,] _checkedBy = new int[0, 0];
    private int _searchNumber;

    public override void initialize(ILevelController controller)
    {
        base.initialize(controller);
        clear();
    }

    /// <summary>Every group on the field, by the first of its cells from the left, then from the top.</summary>
    public List<RawCombination> findAllRawCombinations()
    {
        begin();
        var size = model.levelSize;
        for (var x = 0; x < size.x; x++)
            for (var y = 0; y < size.y; y++)
                if (_checkedBy[x, y] != _searchNumber && model.getCell(x, y) is { } cell && colorOf(cell) != GemColors.NONE)
                    findGroup(cell, colorOf(cell));
        return _rawCombinations;
    }

    /// <summary>The group of one cell, which must hold a piece, or nothing.</summary>
    public List<RawCombination> getRawCombinationsByColor(Cell cellForCheck)
    {
        begin();
        var color = cellForCheck.entity!.entityColorFast();
        if (color != GemColors.NONE)
            findGroup(cellForCheck, color);
        return _rawCombinations;
    }

    public override void clear()
    {
        _spare.AddRange(_rawCombinations);
        _rawCombinations.Clear();
        _neighborsStack.Clear();
    }

    public override void destroy()
    {
        clear();
        _spare.Clear();
    }

    private void begin()
    {
        clear();
        var size = model.levelSize;
        if (_checkedBy.GetLength(0) != size.x || _checkedBy.GetLength(1) != size.y)
            _checkedBy = new int[size.x, size.y];
        _searchNumber++;
    }

    private void findGroup(Cell start, GemColors color)
    {
        var group = takeSpare();
        group.combinationColor = color;
        int minX = int.MaxValue, minY = int.MaxValue, maxX = 0, maxY = 0;
        take(start);
        while (_neighborsStack.TryPop(out var cell))
        {
            group.tempCells.Add(cell);
            var (x, y) = cell.positionInModel;
            minX = Math.Min(minX, x);
            minY = Math.Min(minY, y);
            maxX = Math.Max(maxX, x);
            maxY = Math.Max(maxY, y);
            tryNeighbor(x - 1, y, color);
            tryNeighbor(x + 1, y, color);
            tryNeighbor(x, y + 1, color);
            tryNeighbor(x, y - 1, color);
        }

        if (canMatch(group.tempCells.Count, maxX - minX + 1, maxY - minY + 1))
        {
            group.arrange(minX, minY, maxX, maxY);
            _rawCombinations.Add(group);
        }
        else
            _spare.Add(group);
    }

    private static bool canMatch(int count, int width, int height) =>
        count >= MIN_ITEMS_IN_COMBINE
        && (width > JET_STYLE_COMBINE_SIDE || height > JET_STYLE_COMBINE_SIDE || count == JET_STYLE_COMBINE_SIDE * JET_STYLE_COMBINE_SIDE);

    private void tryNeighbor(int x, int y, GemColors color)
    {
        if (model.getCell(x, y) is { } cell && _checkedBy[x, y] != _searchNumber && colorOf(cell) == color)
            take(cell);
    }

    private void take(Cell cell)
    {
        _checkedBy[cell.positionInModel.x, cell.positionInModel.y] = _searchNumber;
        _neighborsStack.Push(cell);
    }

    /// <summary>The colour with which a cell's piece can match, else none.</summary>
    private static GemColors colorOf(Cell cell) =>
        cell.entity is { } entity && entity.entityColorFast() is var color and not GemColors.NONE && entity.canBeMached() && !cell.isHidden()
            ? color
            : GemColors.NONE;

    private RawCombination takeSpare()
    {
        if (_spare.Count == 0)
            return new RawCombination();
        var group = _spare[^1];
        _spare.RemoveAt(_spare.Count - 1);
        group.tempCells.Clear();
        return group;
    }
}
