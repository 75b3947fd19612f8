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

    /// <summary>How far to look past a diagonal neighbour for a third piece, in multiples of the way to that neighbour.</summary>
    private static readonly GridPosition[] _nextDiagonalShifts = [(0, 2), (1, 2), (2, 0), (2, 1)];

    /// <summary>The moves of each kind of <see cref="_orderOfCheck"/>, laid flat.</summary>
    private static readonly PossibleCombination[][] _entries = Array.ConvertAll(_orderOfCheck, flatten);

    private readonly CombinationComparer _comparer = new() { searchForHint = true };
    private readonly WallInCombinationChecker _wallChecker = new();
    private readonly List<Combination> _combinations = [];
    private readonly Reused<Combination> _results = new();

    /// <summary>Where around the cell its colour stands, as bits of <see cref="PossibleCombination.bitOf"/>.</summary>
    private uint _matchingNeighbors;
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
                    findPlainMoves(cell, x, y);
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
        gatherNeighbors(cell, color, needDiagonal: true, needDirect: true);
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
    }

    private void findPlainMoves(Cell cell, int x, int y)
    {
        var color = cell.entity!.entityColorFast();
        if (gatherNeighbors(cell, color, needDiagonal: true, needDirect: false) || color == GemColors.MULTICOLOR)
        {
            if (!hasThirdPiece(x, y, color))
                return;
            search(cell, color, BonusTypes.SIMPLE, PossSearchType.Diagonal);
            search(cell, color, BonusTypes.GLIDER, PossSearchType.Diagonal);
        }
        else if (gather(model.fieldAnalyst.getDistantCellsAsArray(model, cell.positionInModel), cell, color))
            search(cell, color, BonusTypes.SIMPLE, PossSearchType.Distant);
    }

    private void findStrongestMove(Cell cell)
    {
        var color = cell.entity!.entityColorFast();
        gatherNeighbors(cell, color, needDiagonal: true, needDirect: true);
        search(cell, color, BonusTypes.NONE, PossSearchType.Diagonal);
    }

    private bool gatherNeighbors(Cell cell, GemColors color, bool needDiagonal, bool needDirect) =>
        gather(model.fieldAnalyst.getNeighborCellsAsArray(model, cell.positionInModel, needDiagonal, needDirect), cell, color);

    /// <summary>Notes where around a cell its colour stands, so that most moves are ruled out at once.</summary>
    private bool gather(Cell?[] neighbors, Cell cell, GemColors color)
    {
        _matchingNeighbors = 0;
        var found = false;
        foreach (var neighbor in neighbors)
        {
            if (neighbor?.entity is not { } entity || !isOfColor(entity, color))
                continue;
            found = true;
            var offset = neighbor.positionInModel - cell.positionInModel;
            // Two columns to the left is too far to count.
            if (offset.x >= -1)
                _matchingNeighbors |= PossibleCombination.bitOf(offset);
        }
        return found;
    }

    /// <summary>Whether a piece of the colour stands where a move with one of the diagonal neighbours would need it.</summary>
    private bool hasThirdPiece(int x, int y, GemColors color)
    {
        foreach (var neighbor in model.fieldAnalyst.getNeighborCellsAsArray(model, (x, y), true, false))
        {
            if (neighbor == null)
                continue;
            var way = neighbor.positionInModel - (x, y);
            foreach (var shift in _nextDiagonalShifts)
                if (model.getCell(x + shift.x * way.x, y + shift.y * way.y)?.entity is { } entity && entity.entityColorFast() == color)
                    return true;
        }
        return false;
    }

    /// <summary>Adds the first move that fits around an anchor; NONE tries every kind.</summary>
    private void search(Cell anchor, GemColors color, BonusTypes kind, PossSearchType searchType)
    {
        for (var i = 0; i < _orderOfCheck.Length; i++)
        {
            if (kind != BonusTypes.NONE && kind != _orderOfCheck[i])
                continue;
            foreach (var entry in _entries[i])
                if ((_matchingNeighbors == 0 || (_matchingNeighbors & entry.nearNeighbors) != 0)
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

    private static PossibleCombination[] flatten(BonusTypes kind) =>
        [.. PossiblePatternsHolder.patternsHolder[kind].Values.SelectMany(turns => turns.Values)];
}
