using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Matching;

/// <summary>
/// Finds the connected groups of one colour that are large enough to match. Pieces of all colours belong to every group beside
/// them. Walls, falling pieces and blocked cells don't matter here. The list that a search returns holds until the next search.
/// </summary>
public sealed class FieldCombinationSearcher : CombinationSearcher
{
    private readonly List<RawCombination> _rawCombinations = [];
    private readonly List<RawCombination> _spare = [];

    /// <summary>The places of the group that is being followed, in the order in which they are reached.</summary>
    private readonly List<int> _group = [];
    private readonly Stack<int> _neighborsStack = new(100);

    /// <summary>The pieces of all colours in that group, which the next one may have too.</summary>
    private readonly List<int> _shared = [];
    private bool _hasShared;

    /// <summary>The colours with which the cells can match, column by column, until a group takes them. A frame of nothing lies around the field.</summary>
    private GemColors[] _colors = [];
    private int _column;

    public override void initialize(ILevelController controller)
    {
        base.initialize(controller);
        _colors = [];
        clear();
    }

    /// <summary>
    /// Every group on the field, by the first of its cells from the left, then from the top. Whatever belongs to that cell
    /// begins below it or to its right, so most cells need no search.
    /// </summary>
    public List<RawCombination> findAllRawCombinations()
    {
        begin();
        for (var place = 0; place < _colors.Length; place++)
            if (_colors[place] is not (GemColors.NONE or GemColors.MULTICOLOR) and var color
                && (_colors[place + 1] == color || _colors[place + _column] == color || _hasShared && hasSharedBeside(place)))
                findGroup(place, color);
        for (var place = 0; _hasShared && place < _colors.Length; place++)
            if (_colors[place] == GemColors.MULTICOLOR)
                findGroup(place, GemColors.MULTICOLOR);
        return _rawCombinations;
    }

    /// <summary>The group of one cell, which must hold a piece, or nothing; a piece of all colours can have several.</summary>
    public List<RawCombination> getRawCombinationsByColor(Cell cellForCheck)
    {
        begin();
        var place = placeOf(cellForCheck);
        var color = cellForCheck.entity!.entityColorFast();
        if (color == GemColors.MULTICOLOR)
            for (var other = GemColors.RED; other < GemColors.MULTICOLOR; other++)
                findGroup(place, other);
        if (color != GemColors.NONE)
            findGroup(place, color);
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
        _column = size.y + 2;
        if (_colors.Length != (size.x + 2) * _column)
            _colors = new GemColors[(size.x + 2) * _column];
        _hasShared = false;
        foreach (var cell in model.getAllCells())
        {
            var color = colorOf(cell);
            _colors[placeOf(cell)] = color;
            _hasShared |= color == GemColors.MULTICOLOR;
        }
    }

    private int placeOf(Cell cell) => (cell.positionInModel.x + 1) * _column + cell.positionInModel.y + 1;

    private Cell cellAt(int place) => model.getCell(place / _column - 1, place % _column - 1)!;

    private void findGroup(int start, GemColors color)
    {
        _group.Clear();
        take(start);
        while (_neighborsStack.TryPop(out var place))
        {
            _group.Add(place);
            tryNeighbor(place - _column, color);
            tryNeighbor(place + _column, color);
            tryNeighbor(place + 1, color);
            tryNeighbor(place - 1, color);
        }
        if (_group.Count >= MIN_ITEMS_IN_COMBINE)
            keepGroup(color);
        foreach (var place in _shared)
            _colors[place] = GemColors.MULTICOLOR;
        _shared.Clear();
    }

    private bool hasSharedBeside(int place) =>
        _colors[place + 1] == GemColors.MULTICOLOR || _colors[place - 1] == GemColors.MULTICOLOR
        || _colors[place + _column] == GemColors.MULTICOLOR || _colors[place - _column] == GemColors.MULTICOLOR;

    /// <summary>Notes the group, if it can match.</summary>
    private void keepGroup(GemColors color)
    {
        int minX = int.MaxValue, minY = int.MaxValue, maxX = 0, maxY = 0;
        foreach (var place in _group)
        {
            var (x, y) = (place / _column - 1, place % _column - 1);
            minX = Math.Min(minX, x);
            minY = Math.Min(minY, y);
            maxX = Math.Max(maxX, x);
            maxY = Math.Max(maxY, y);
        }
        if (!canMatch(_group.Count, maxX - minX + 1, maxY - minY + 1))
            return;
        var group = takeSpare();
        group.combinationColor = color;
        foreach (var place in _group)
            group.tempCells.Add(cellAt(place));
        group.arrange(minX, minY, maxX, maxY);
        _rawCombinations.Add(group);
    }

    private static bool canMatch(int count, int width, int height) =>
        width > JET_STYLE_COMBINE_SIDE || height > JET_STYLE_COMBINE_SIDE || count == JET_STYLE_COMBINE_SIDE * JET_STYLE_COMBINE_SIDE;

    private void tryNeighbor(int place, GemColors color)
    {
        if (_colors[place] == color)
        {
            take(place);
        }
        else if (_colors[place] == GemColors.MULTICOLOR)
        {
            _shared.Add(place);
            take(place);
        }
    }

    private void take(int place)
    {
        _colors[place] = GemColors.NONE;
        _neighborsStack.Push(place);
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
