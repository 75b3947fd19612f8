using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Matching.Moves;

/// <summary>
/// Lists the moves that are one swap away, for the refill. A result's <see cref="Combination.targetCell"/> holds the piece
/// that moves, its <see cref="Combination.switchCell"/> is where it goes. What a search returns holds until the next one.
/// </summary>
public sealed class MatchSearcher : BaseComponent
{
    /// <summary>The kinds in the order in which they are tried; the first move found at a cell is its only one.</summary>
    private static readonly BonusTypes[] _orderOfCheck =
        [BonusTypes.RAINBOW, BonusTypes.BOMB, BonusTypes.ROCKET_H, BonusTypes.ROCKET_V, BonusTypes.GLIDER, BonusTypes.SIMPLE];

    private static readonly ulong _diagonal = ColorWindow.bitsOf(LevelModel.onlyDiagonalNeighbourPositionsList);
    private static readonly ulong _direct = ColorWindow.bitsOf(LevelModel.onlyDirectionsNeighbourPositionsList);
    private static readonly ulong _distant = ColorWindow.bitsOf(LevelModel.distantNeighbourPositionsList);

    /// <summary>Two columns to the left is too far to count, though it lets the search begin.</summary>
    private static readonly ulong _uncounted = ColorWindow.bitsOf((-2, 0));

    /// <summary>For each diagonal neighbour the places past it where a move with it would need a third piece.</summary>
    private static readonly (ulong neighbor, ulong past)[] _thirdPieces = Array.ConvertAll(LevelModel.onlyDiagonalNeighbourPositionsList,
        static way => (
            ColorWindow.bitsOf(way),
            ColorWindow.bitsOf((0, 2 * way.y), (way.x, 2 * way.y), (2 * way.x, 0), (2 * way.x, way.y))));

    /// <summary>The moves of each kind of <see cref="_orderOfCheck"/>, laid flat.</summary>
    private static readonly PossibleCombination[][] _entries = Array.ConvertAll(_orderOfCheck, flatten);

    private readonly CombinationComparer _comparer = new() { searchForHint = true };
    private readonly WallInCombinationChecker _wallChecker = new();
    private readonly List<Combination> _combinations = [];
    private readonly Reused<Combination> _results = new();

    private readonly ColorWindow _pieces = new();

    /// <summary>Where the pieces of each colour stand.</summary>
    private readonly ColorWindow[] _colored = createWindows();

    /// <summary>Where pieces stand that can match with each colour.</summary>
    private readonly ColorWindow[] _matching = createWindows();

    /// <summary>Where around the cell its colour stands; a move needs one of these places, if there are any.</summary>
    private ulong _matchingNeighbors;
    private CellAndEntityChecksHolder _checksHolder = null!;
    private bool[,] _isInCombination = new bool[0, 0];

    /// <summary>Told of everything found on the field, before overlapping moves are dropped.</summary>
    public Action<List<Combination>>? sendAllPossibleCombinations;

    public override void initialize(ILevelController controller)
    {
        base.initialize(controller);
        _comparer.initialize(controller);
        _wallChecker.initialize(controller);
        _checksHolder = new CellAndEntityChecksHolder(model);
        _isInCombination = new bool[model.levelSize.x, model.levelSize.y];
    }

    /// <summary>The moves of the whole field. No two share a cell, unless all are asked for.</summary>
    public List<Combination> findAllPossiblesCombinationsOnField(bool keepAllCombinations)
    {
        begin();
        for (var x = 0; x < model.levelSize.x; x++)
            for (var y = 0; y < model.levelSize.y; y++)
                if (!_isInCombination[x, y] && model.getCell(x, y) is { } cell && !cell.isHidden() && canMatch(cell))
                    findPlainMoves(cell);
        _comparer.removeSameSimpleCombinations(_combinations);

        var plainMoves = _combinations.Count;
        for (var i = 0; i < plainMoves; i++)
        {
            var cell = _combinations[i].targetCell!;
            findStrongestMove(cell);
        }

        sendAllPossibleCombinations?.Invoke(_combinations);
        if (!keepAllCombinations && _combinations.Count > 1)
            _comparer.removeCombinationsWithSameCells(_combinations);
        return _combinations;
    }

    /// <summary>The strongest move that the piece at a position takes part in, or none. The cell must hold a piece.</summary>
    public Combination? findCombinationByCell(GridPosition pos)
    {
        begin();
        var cell = model.getCell(pos.x, pos.y)!;
        var color = cell.entity!.entityColorFast();
        _matchingNeighbors = look(cell.positionInModel, color) & (_diagonal | _direct);
        search(cell, color, BonusTypes.NONE, PossSearchType.All);
        return _combinations.Count == 0 ? null : _combinations[0];
    }

    private void begin()
    {
        _combinations.Clear();
        _results.takeBackAll();
        Array.Clear(_isInCombination);
        _checksHolder.dropCheckFlags();
        foreach (var cell in model.getAllCells())
            cell.setIsChecksAsBlockByFieldModifier(false);
        readColors();
    }

    private void readColors()
    {
        var width = model.levelSize.x;
        _pieces.clear(width);
        foreach (var window in _colored)
            window.clear(width);
        foreach (var window in _matching)
            window.clear(width);
        foreach (var cell in model.getAllCells())
        {
            if (cell.entity is not { } entity)
                continue;
            var color = entity.entityColorFast();
            _pieces.add(cell.positionInModel);
            _colored[(int)color].add(cell.positionInModel);
            if (canMatch(cell) && !cell.isBlockingSearchOnly())
                _matching[(int)color].add(cell.positionInModel);
        }
    }

    private void findPlainMoves(Cell cell)
    {
        var color = cell.entity!.entityColorFast();
        var around = look(cell.positionInModel, color);
        if ((around & _diagonal) != 0 || color == GemColors.MULTICOLOR)
        {
            if (!hasThirdPiece(cell.positionInModel, color))
                return;
            _matchingNeighbors = around & _diagonal;
            search(cell, color, BonusTypes.SIMPLE, PossSearchType.Diagonal);
            search(cell, color, BonusTypes.GLIDER, PossSearchType.Diagonal);
        }
        else if ((around & _distant) != 0)
        {
            _matchingNeighbors = around & _distant & ~_uncounted;
            search(cell, color, BonusTypes.SIMPLE, PossSearchType.Distant);
        }
    }

    private void findStrongestMove(Cell cell)
    {
        var color = cell.entity!.entityColorFast();
        _matchingNeighbors = look(cell.positionInModel, color) & (_diagonal | _direct);
        search(cell, color, BonusTypes.NONE, PossSearchType.Diagonal);
    }

    /// <summary>The pieces around a position that are of a colour or of all colours.</summary>
    private ulong look(GridPosition position, GemColors color) => lookAt(_colored, position, color);

    private static ulong lookAt(ColorWindow[] windows, GridPosition position, GemColors color) =>
        windows[(int)color].around(position) | windows[(int)GemColors.MULTICOLOR].around(position);

    /// <summary>Whether a piece of the colour stands where a move with one of the diagonal neighbours would need it.</summary>
    private bool hasThirdPiece(GridPosition position, GemColors color)
    {
        var pieces = _pieces.around(position);
        var colored = _colored[(int)color].around(position);
        foreach (var (neighbor, past) in _thirdPieces)
            if ((pieces & neighbor) != 0 && (colored & past) != 0)
                return true;
        return false;
    }

    /// <summary>Adds the first move that fits around an anchor; NONE tries every kind.</summary>
    private void search(Cell anchor, GemColors color, BonusTypes kind, PossSearchType searchType)
    {
        var missing = ~lookAt(_matching, anchor.positionInModel, color);
        for (var i = 0; i < _orderOfCheck.Length; i++)
        {
            if (kind != BonusTypes.NONE && kind != _orderOfCheck[i])
                continue;
            foreach (var entry in _entries[i])
                if ((entry.closeNeighbors & missing) == 0 && (_matchingNeighbors == 0 || (_matchingNeighbors & entry.nearNeighbors) != 0)
                    && (searchType == PossSearchType.All || searchType == entry.searchType) && fits(entry, anchor.positionInModel, color))
                {
                    add(entry, anchor, _orderOfCheck[i]);
                    return;
                }
        }
    }

    private bool fits(PossibleCombination entry, GridPosition anchor, GemColors color)
    {
        var to = anchor + entry.switchPosition;
        if (!canSwitchAt(to))
            return false;
        if (entry.indexOfNeibourSwitch == -1 && (!canSwitchAt(anchor) || hasWall(to, anchor)))
            return false;
        for (var i = 0; i < entry.neighbors.Length; i++)
        {
            var position = anchor + entry.neighbors[i];
            if (!isNeighborOfColor(position, color))
                return false;
            if (i == entry.indexOfNeibourSwitch && (!canSwitch(model.getCell(position.x, position.y)!) || hasWall(to, position)))
                return false;
        }
        return true;
    }

    private void add(PossibleCombination entry, Cell anchor, BonusTypes kind)
    {
        var to = anchor.positionInModel + entry.switchPosition;
        var combination = _results.take();
        combination.type = kind;
        combination.switchCell = model.getCell(to.x, to.y);
        combination.targetCell = entry.getTargetCell(model, anchor.positionInModel);
        combination.color = combination.targetCell!.entity!.entityColorFast();
        combination.cells.Clear();
        include(combination, anchor);
        foreach (var offset in entry.neighbors)
        {
            var position = anchor.positionInModel + offset;
            include(combination, model.getCell(position.x, position.y)!);
        }
        _combinations.Add(combination);
    }

    private void include(Combination combination, Cell cell)
    {
        combination.cells.Add(cell);
        _isInCombination[cell.positionInModel.x, cell.positionInModel.y] = true;
    }

    private bool hasWall(GridPosition to, GridPosition from) => _wallChecker.hasWallBetween(to.x, to.y, from.x, from.y, model);

    private bool isNeighborOfColor(GridPosition position, GemColors color) =>
        model.getCell(position.x, position.y) is { } cell && !cell.isBlockingSearchOnly() && canMatch(cell) && isOfColor(cell.entity!, color);

    private bool canSwitchAt(GridPosition position) =>
        model.getCell(position.x, position.y) is { } cell && !cell.isBlockingSearchOnly() && (cell.entity == null || canSwitch(cell));

    private static bool isOfColor(Entity entity, GemColors color) =>
        entity.entityColorFast() is var own && (own == color || own == GemColors.MULTICOLOR);

    private bool canMatch(Cell cell)
    {
        var (x, y) = cell.positionInModel;
        if (!_checksHolder.isEntityChecked(x, y))
            _checksHolder.setEntityCheckFlag(x, y, cell.entity is { } entity
                && entity.canBeMached() && entity.entityColorFast() != GemColors.NONE && entity.canBeInCombination());
        return _checksHolder.getEntityCheckFlag(x, y);
    }

    private bool canSwitch(Cell cell)
    {
        var (x, y) = cell.positionInModel;
        if (!_checksHolder.isCheckedOnSwitch(x, y))
            _checksHolder.setCheckOnSwitchFlag(x, y, cell.entity is { } entity && entity.canBeSwiched());
        return _checksHolder.getCheckOnSwitchFlag(x, y);
    }

    private static ColorWindow[] createWindows() => [.. Enumerable.Range(0, (int)GemColors.MAX).Select(static _ => new ColorWindow())];

    private static PossibleCombination[] flatten(BonusTypes kind) =>
        [.. PossiblePatternsHolder.patternsHolder[kind].Values.SelectMany(turns => turns.Values)];
}
