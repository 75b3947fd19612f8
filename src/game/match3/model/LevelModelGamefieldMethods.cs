using Velmora.Game.Match3.Engine;

namespace Velmora.Game.Match3.Model;

/// <summary>
/// Questions about the whole field. Lists and arrays of neighbours are used again by the next question: who keeps
/// one copies it.
/// </summary>
public sealed class LevelModelGamefieldMethods
{
    private const int NEIGHBOURS = 8;

    private readonly Cell?[] _cellsForReturnArray = new Cell?[NEIGHBOURS];
    private readonly List<Cell> _allCellsExceprJelly = [];
    private readonly List<Cell> _neighbCells = new(NEIGHBOURS);
    private Cell[]? _allCells;
    private List<int>[]? _entryRows;

    /// <summary>The two cells that follow in each direction. Users take all directions together.</summary>
    public readonly Dictionary<Directions, GridPosition[]> twoNeighboursFromCurrentCell = new()
    {
        [Directions.LEFT] = [(-1, 0), (-2, 0)],
        [Directions.RIGHT] = [(1, 0), (2, 0)],
        [Directions.UP] = [(0, 1), (0, 2)],
        [Directions.DOWN] = [(0, -1), (0, -2)],
    };

    /// <summary>Nothing on the field moves or is about to.</summary>
    public bool isGameFieldReadyToFill { get; private set; }

    /// <summary>No entry of the field waits for a piece.</summary>
    public bool isGameFieldFilled { get; private set; }

    public void setGameFieldReadyToFill(bool value) => isGameFieldReadyToFill = value;

    /// <summary>All cells, column by column; always the same array.</summary>
    public Cell[] getAllCells(LevelModel levelModel)
    {
        if (_allCells != null)
            return _allCells;
        var cells = new List<Cell>(levelModel.levelSize.x * levelModel.levelSize.y);
        for (var x = 0; x < levelModel.levelSize.x; x++)
            for (var y = 0; y < levelModel.levelSize.y; y++)
                if (levelModel.getCell(x, y) is { } cell)
                    cells.Add(cell);
        return _allCells = [.. cells];
    }

    public List<Cell> getAllCellsWithColor(LevelModel levelModel, GemColors color)
    {
        var found = new List<Cell>();
        if (color == GemColors.NONE)
            return found;
        foreach (var cell in getAllCells(levelModel))
            if (cell.entity?.gemColor == color)
                found.Add(cell);
        return found;
    }

    /// <summary>The cells with a piece of that colour that is neither destroyed nor behind a window; all cells for no colour.</summary>
    public List<Cell> getAllCellsExceptJelly(LevelModel levelModel, GemColors color)
    {
        _allCellsExceprJelly.Clear();
        foreach (var cell in getAllCells(levelModel))
            if (color == GemColors.NONE || cell.entity?.gemColor == color && !cell.entity.isDestroyed() && !cell.hasWindow())
                _allCellsExceprJelly.Add(cell);
        return _allCellsExceprJelly;
    }

    /// <summary>The cells of the colour that most pieces have; of two equal colours the one met first.</summary>
    public List<Cell>? getPrevalentColorOnField(LevelModel levelModel, List<GemColors> exceptColors)
    {
        var groups = new List<(GemColors color, List<Cell> cells)>();
        foreach (var cell in getAllCells(levelModel))
        {
            if (cell.entity is not { } entity || !entity.hasColor() || entity.isDestroyed() || cell.hasWindow() || cell.isHidden()
                || exceptColors.Contains(entity.gemColor))
                continue;
            var group = groups.Find(g => g.color == entity.gemColor).cells;
            if (group == null)
                groups.Add((entity.gemColor, group = []));
            group.Add(cell);
        }
        List<Cell>? largest = null;
        foreach (var (_, cells) in groups)
            if (largest == null || cells.Count > largest.Count)
                largest = cells;
        return largest;
    }

    public bool isHaveIngredientsInColumn(LevelModel levelModel, IngredientTypes type, int column)
    {
        for (var y = 0; y < levelModel.levelSize.y; y++)
            if (levelModel.getCell(column, y).hasIngredientOfType(type))
                return true;
        return false;
    }

    public List<Cell> getNeighborCells(LevelModel levelModel, GridPosition position, bool needCheckEntities,
        bool needGetDiagonalNeighbors) =>
        getNeigbourCells(levelModel, position, needCheckEntities,
            needGetDiagonalNeighbors ? LevelModel.allNeighbourPositionsList : LevelModel.onlyDirectionsNeighbourPositionsList);

    public List<Cell> getNeigbourCells(LevelModel levelModel, GridPosition position, bool needCheckEntities, GridPosition[] offsets)
    {
        _neighbCells.Clear();
        foreach (var offset in offsets)
            if (levelModel.getCell(position + offset) is { } cell && (!needCheckEntities || cell.entity != null))
                _neighbCells.Add(cell);
        return _neighbCells;
    }

    /// <summary>The neighbours with a piece, each at the place of its offset; the other places are empty.</summary>
    public Cell?[] getNeighborCellsAsArray(LevelModel levelModel, GridPosition position, bool needDiagonal, bool needDirect) =>
        getNeigbourCellsAsArray(levelModel, position, (needDiagonal, needDirect) switch
        {
            (true, true) => LevelModel.allNeighbourPositionsList,
            (false, true) => LevelModel.onlyDirectionsNeighbourPositionsList,
            _ => LevelModel.onlyDiagonalNeighbourPositionsList,
        }, true);

    public Cell?[] getNeigbourCellsAsArray(LevelModel levelModel, GridPosition position, GridPosition[] offsets, bool needCheckEntities)
    {
        Array.Clear(_cellsForReturnArray);
        for (var i = 0; i < offsets.Length; i++)
            if (levelModel.getCell(position + offsets[i]) is { } cell && (!needCheckEntities || cell.entity != null))
                _cellsForReturnArray[i] = cell;
        return _cellsForReturnArray;
    }

    /// <summary>The cells with a piece that lie two places away.</summary>
    public Cell?[] getDistantCellsAsArray(LevelModel levelModel, GridPosition position) =>
        getNeigbourCellsAsArray(levelModel, position, LevelModel.distantNeighbourPositionsList, true);

    /// <summary>Whether nothing on the field moves, goes off or is blocked.</summary>
    public bool checkGameFieldIsReadyToFill(LevelModel levelModel)
    {
        if (levelModel.activeBonusCounter > 0)
            return false;
        foreach (var cell in getAllCells(levelModel))
        {
            if (cell.entity is { } entity && (entity.behaveComponent.isFalling || entity.isBonusActive))
                return false;
            if (cell.getBlockStatus(BlockPurpose.FALLING) || cell.getBlockStatus(BlockPurpose.MATCHING)
                || cell.getBlockStatus(BlockPurpose.SWITCHING))
                return false;
        }
        return true;
    }

    /// <summary>Finds out whether an entry of the field waits for a piece. Before the first move none does.</summary>
    public void checkGameFieldOnFilled(LevelModel levelModel, bool didPlayerMakeFirstMove)
    {
        isGameFieldFilled = true;
        if (!didPlayerMakeFirstMove)
            return;
        var entries = getEntryRows(levelModel);
        for (var x = 0; x < entries.Length; x++)
            foreach (var y in entries[x])
                if (isWaitingForPiece(levelModel.gameField![x, y]!, levelModel))
                {
                    isGameFieldFilled = false;
                    return;
                }
    }

    /// <summary>Lists the rows of the fall doors of each column, and tells whether there are any.</summary>
    public void checkFallDoors(LevelModel levelModel, List<int>[] rows, out bool hasFallDoors)
    {
        hasFallDoors = false;
        foreach (var cell in getAllCells(levelModel))
        {
            if (!cell.hasModifier(CellModifierTypes.FALL_DOOR))
                continue;
            hasFallDoors = true;
            rows[cell.positionInModel.x].Add(cell.positionInModel.y);
        }
    }

    /// <summary>Lists the row of the topmost cell of each column.</summary>
    public void getFallRowsWithoutFallDoors(LevelModel levelModel, List<int>[] rows)
    {
        for (var x = 0; x < rows.Length; x++)
            for (var y = 0; y < levelModel.levelSize.y; y++)
                if (levelModel.isCellExist(x, y))
                {
                    rows[x].Add(y);
                    break;
                }
    }

    /// <summary>Whether the cell is the exit of a portal through which nothing can come.</summary>
    public bool portalIsBlocker(Cell cell, LevelModel levelModel) =>
        cell.portalAdditionalData is { isInType: false } portal
        && checkBlockedInPortalCell(portal.supporterPosition.x, portal.supporterPosition.y, levelModel);

    /// <summary>Whether nothing can go into the portal at that place.</summary>
    public bool checkBlockedInPortalCell(int x, int y, LevelModel levelModel) =>
        levelModel.getCell(x, y) is not { } cell
        || cell.entity is not { } entity
        || !entity.isCanFall()
        || cell.getCellWalls(Directions.DOWN)
        || levelModel.getCell(x, y + 1) is { } below && below.getCellWalls(Directions.UP)
        || cell.isBlockByCellModifier();

    private bool isWaitingForPiece(Cell cell, LevelModel levelModel) =>
        cell.entity == null && !cell.isBlockByCellModifier() && !cell.getCellWalls(Directions.UP) && !portalIsBlocker(cell, levelModel);

    /// <summary>Where pieces come in. Cells and fall doors stay for the whole level, so they are looked up once.</summary>
    private List<int>[] getEntryRows(LevelModel levelModel)
    {
        if (_entryRows != null)
            return _entryRows;
        _entryRows = new List<int>[levelModel.levelSize.x];
        for (var x = 0; x < _entryRows.Length; x++)
            _entryRows[x] = [];
        checkFallDoors(levelModel, _entryRows, out var hasFallDoors);
        if (!hasFallDoors)
            getFallRowsWithoutFallDoors(levelModel, _entryRows);
        return _entryRows;
    }
}
