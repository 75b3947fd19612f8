using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Fill.Fall;

/// <summary>
/// How pieces move into gaps: straight down, else diagonally, or through portals, and where new ones enter. Every move
/// changes the model at once; the pictures follow.
/// </summary>
public abstract class BaseFallDownCalculatorComponent : BaseComponent
{
    private FallDirection _fallDirection;
    private CellBlockInitiatorInfo[,] _blockInitiators = new CellBlockInitiatorInfo[0, 0];

    protected ILevelController _controller = null!;

    /// <summary>For each column the rows at which new pieces enter.</summary>
    protected List<int>[] _fallEntitiesRowsInColumn = [];
    protected int _colCount;
    protected int _rowCount;

    /// <summary>The number of the next new piece.</summary>
    protected int _entityCounter;
    protected FallGameFieldVO _fallVO = new();

    /// <summary>Whether the plan is for one step only, which tells a piece's first fall from the others.</summary>
    protected bool isWorkOnSingleFall;

    private enum FallDirection
    {
        NONE = 0,
        FALL = 1,
        LEFT = 2,
        RIGHT = 3,
    }

    public override void initialize(ILevelController controller)
    {
        base.initialize(controller);
        _controller = controller;
        _colCount = model.levelSize.x;
        _rowCount = model.levelSize.y;
        _fallEntitiesRowsInColumn = new List<int>[_colCount];
        for (var column = 0; column < _colCount; column++)
            _fallEntitiesRowsInColumn[column] = [];
        setupFallRowsInColum();

        _blockInitiators = new CellBlockInitiatorInfo[_colCount, _rowCount];
        foreach (var cell in model.getAllCells())
            _blockInitiators[cell.positionInModel.x, cell.positionInModel.y] = new CellBlockInitiatorInfo(cell);
    }

    /// <summary>Moves the pieces and returns their plan, which holds until the next calculation.</summary>
    public abstract FallGameFieldVO executeFallCalculation(bool hasFuturePieces);

    /// <summary>Whether the cell is closed for the moment.</summary>
    protected abstract bool isBlocked(Cell cell);

    protected abstract bool isEntityFalling(Entity entity);

    protected abstract void spawnBySpawner();

    protected abstract void spawnFromGenerator();

    protected abstract void setNewFallEntities();

    protected virtual void onPortalPassed(Entity entity, Cell entry, Cell exit)
    {
    }

    /// <summary>One row of movement for every piece that can move, then new pieces.</summary>
    protected void calculateStep()
    {
        findFallEntities();
        if (findFallPortalEntities())
            findFallEntities();
        spawnBySpawner();
        spawnFromGenerator();
        setNewFallEntities();
    }

    /// <summary>Moves resting pieces by one row, from the bottom up.</summary>
    protected void findFallEntities()
    {
        for (var row = _rowCount - 2; row >= 0; row--)
        {
            var gaps = findGaps(row + 1);
            if (gaps == 0)
                continue;
            for (var column = 0; column < _colCount; column++)
                if ((gaps >> column & 0b111) != 0
                    && model.getCell(column, row) is { entity: { } entity } cell && canMove(cell, entity) && checkFallAndRollPosibility(cell, entity))
                    findFallPath(cell, entity);
        }
    }

    /// <summary>Carries pieces from entry portals to their empty exits; tells whether it carried any.</summary>
    protected bool findFallPortalEntities()
    {
        var carried = false;
        for (var row = _rowCount - 1; row >= 0; row--)
            for (var column = 0; column < _colCount; column++)
                if (model.getCell(column, row) is { portalAdditionalData.isInType: false } exit && isCellEmpty(exit) && !isPortalShut(exit)
                    && findDeliverable(exit) is { } entry)
                {
                    var entity = entry.entity!;
                    var from = entry.positionInModel;
                    _fallVO.addFallEntity(entity, FallNames.ofCell(from.x, from.y), from.x, from.y, column, row, true, checkIsFirstEntityFall(entity));
                    setEntityToNewCell(column, row, entity, entry);
                    onPortalPassed(entity, entry, exit);
                    carried = true;
                }
        return carried;
    }

    /// <summary>A plain piece enters at a cell; what it becomes is decided later.</summary>
    protected void setNewFallEntity(int column, int row)
    {
        var cell = model.getCell(column, row)!;
        addNewEntity(createPlainGem(), cell, fromGenerator: false);
        blockCellForFalling(cell);
    }

    /// <summary>Whether a new piece can come in at one of the field's entries.</summary>
    protected bool canEnter(int column, int row) =>
        model.getCell(column, row) is { } cell && isCellEmpty(cell)
        && cell.portalAdditionalData is not { isInType: false } && !cell.getCellWalls(Directions.UP);

    protected virtual void addNewEntity(Entity entity, Cell cell, bool fromGenerator)
    {
        var (column, row) = cell.positionInModel;
        setEntityToNewCell(column, row, entity, null);
        _fallVO.lastAddedNewIndex = _entityCounter;
        _fallVO.addNewEntity(entity, FallNames.ofNew(_entityCounter), column, row, fromGenerator);
        _entityCounter++;
    }

    protected Entity createPlainGem() => _controller.entityPool.createEntity(null, EntityTypes.GEM, (int)GemColors.NONE);

    protected virtual void setEntityToNewCell(int neededCol, int neededRow, Entity entity, Cell? currCell)
    {
        var cell = model.getCell(neededCol, neededRow)!;
        cell.entity = entity;
        if (currCell != null)
            currCell.entity = null;
        if (entity.isIngredient() && cell.hasModifier(CellModifierTypes.INGREDIENT_CATCH))
            entity.behaveComponent.setIsCatchedByIngredientCatcherFlag(true);
    }

    /// <summary>Keeps other pieces out of a cell for a moment.</summary>
    protected virtual void blockCellForFalling(Cell cell)
    {
        if (animationParameters.FALLING_INTERVAL is > 0 and var seconds)
            cell.blockCellForAWhile(_blockInitiators[cell.positionInModel.x, cell.positionInModel.y], BlockPurpose.FALLING, seconds);
    }

    protected void dropIngredientCatcherFlags()
    {
        foreach (var cell in model.getAllCells())
            cell.entity?.behaveComponent.setIsCatchedByIngredientCatcherFlag(false);
    }

    protected static bool isCellEmpty(Cell cell) => cell.entity == null && !cell.isBlockByCellModifier();

    protected bool hasWall(int column, int row, Directions side) => model.getCell(column, row)?.getCellWalls(side) ?? false;

    /// <summary>Whether nothing stands between a cell and the one below it.</summary>
    protected bool checkDownFallWalls(int column, int row) => !hasWall(column, row, Directions.DOWN) && !hasWall(column, row + 1, Directions.UP);

    /// <summary>Whether a generator can let a piece out below itself.</summary>
    protected bool checkGenerator(Cell cell) =>
        cell.hasModifier(CellModifierTypes.GENERATOR) && checkDownFallWalls(cell.positionInModel.x, cell.positionInModel.y);

    /// <summary>Finds where new pieces enter: at the fall doors, or where there are none at the top of each column.</summary>
    protected void setupFallRowsInColum()
    {
        foreach (var rows in _fallEntitiesRowsInColumn)
            rows.Clear();

        var hasDoors = false;
        foreach (var cell in model.getAllCells())
            if (cell.hasModifier(CellModifierTypes.FALL_DOOR))
            {
                _fallEntitiesRowsInColumn[cell.positionInModel.x].Add(cell.positionInModel.y);
                hasDoors = true;
            }
        if (hasDoors)
            return;

        for (var column = 0; column < _colCount; column++)
            for (var row = 0; row < _rowCount; row++)
                if (model.getCell(column, row) is { } top)
                {
                    // A column under an exit portal gets its pieces from the portal alone.
                    if (top.portalAdditionalData is not { isInType: false })
                        _fallEntitiesRowsInColumn[column].Add(row);
                    break;
                }
    }

    /// <summary>The cells of a row that are free or will be soon: bit c + 1 for column c. Only pieces above or beside them can move.</summary>
    private int findGaps(int row)
    {
        var gaps = 0;
        for (var column = 0; column < _colCount; column++)
            if (model.getCell(column, row) is { } cell && (cell.entity == null ? !cell.isBlockByCellModifier() : cell.entity.behaveComponent.isFalling))
                gaps |= 1 << column + 1;
        return gaps;
    }

    private bool canMove(Cell cell, Entity entity)
    {
        return !isObstacle(cell)
            && !isEntityFalling(entity)
            && !entity.behaveComponent.isCatchedByIngredientCatcher
            && !isCellContainActiveBonus(entity)
            && !isBlocked(cell);
    }

    private static bool isCellContainActiveBonus(Entity entity) =>
        entity.isBonus() && (entity.isBonusActive || entity.behaveComponent.isBonusActivated);

    private bool checkFallAndRollPosibility(Cell cell, Entity entity)
    {
        _fallDirection = FallDirection.NONE;
        if (cell.portalAdditionalData is { isInType: true })
            return false;
        var (column, row) = cell.positionInModel;
        if (row + 1 >= _rowCount)
            return false;
        if (canFallDown(column, row, entity))
            _fallDirection = FallDirection.FALL;
        else if (canSlideLeft(column, row, entity))
            _fallDirection = FallDirection.LEFT;
        else if (canSlideRight(column, row, entity))
            _fallDirection = FallDirection.RIGHT;
        return _fallDirection != FallDirection.NONE;
    }

    /// <summary>A piece over a cell that will be free soon counts as falling although it still waits.</summary>
    private bool canFallDown(int column, int row, Entity entity)
    {
        if (model.getCell(column, row + 1) is not { } below)
            return false;
        var willBeFree = below.entity == null ? !below.isBlockByCellModifier() : below.entity.behaveComponent.isFalling;
        if (!willBeFree || !checkDownFallWalls(column, row) || below.portalAdditionalData is { isInType: false })
            return false;
        setEntityAsLogicFalling(entity);
        return below.entity == null && !isBlocked(below);
    }

    private bool canSlideLeft(int column, int row, Entity entity)
    {
        if (!canSlideInto(column - 1, row + 1) || !checkLeftRollRules(column, row, entity))
            return false;
        setEntityAsLogicFalling(entity);
        return !isBlocked(model.getCell(column - 1, row + 1)!);
    }

    private bool canSlideRight(int column, int row, Entity entity)
    {
        if (!canSlideInto(column + 1, row + 1) || isBlocked(model.getCell(column + 1, row + 1)!) || !checkRightRollRules(column, row, entity))
            return false;
        setEntityAsLogicFalling(entity);
        return true;
    }

    private static void setEntityAsLogicFalling(Entity entity)
    {
        if (!entity.isBonus() || !entity.isBonusActive)
            entity.behaveComponent.setIsLogicFallingFlag(true);
    }

    private bool canSlideInto(int column, int row) =>
        model.getCell(column, row) is { } cell && isCellEmpty(cell) && !isFedExitPortal(cell);

    private bool checkLeftRollRules(int column, int row, Entity entity) =>
        !entity.isKey() && isCornerOpen(column, row, column - 1) && !isFedFromAbove(column - 1, row, onlyBelowEntryRow: false);

    private bool checkRightRollRules(int column, int row, Entity entity) =>
        !entity.isKey() && !canFallFrom(column + 1, row) && isCornerOpen(column, row, column + 1)
        && !isFedFromAbove(column + 1, row, onlyBelowEntryRow: true);

    /// <summary>Whether one of the two ways around the corner is free of walls: beside the piece, or below it.</summary>
    private bool isCornerOpen(int column, int row, int targetColumn)
    {
        var toTarget = targetColumn < column ? Directions.LEFT : Directions.RIGHT;
        var fromTarget = targetColumn < column ? Directions.RIGHT : Directions.LEFT;
        return !isWalled(column, row, targetColumn, toTarget, fromTarget) && checkDownFallWalls(targetColumn, row)
            || checkDownFallWalls(column, row) && !isWalled(column, row + 1, targetColumn, toTarget, fromTarget);
    }

    private bool isWalled(int column, int row, int targetColumn, Directions toTarget, Directions fromTarget) =>
        hasWall(column, row, toTarget) || hasWall(targetColumn, row, fromTarget);

    /// <summary>Whether the cell diagonally below will get a piece from its own column, so that nothing needs to slide there.</summary>
    private bool isFedFromAbove(int column, int row, bool onlyBelowEntryRow)
    {
        if (hasWall(column, row + 1, Directions.UP))
            return false;
        if (isFallRow(column, row + 1))
            return true;
        for (var y = row; y >= 0; y--)
        {
            var isAboveEntry = isHigherThanFallRow(column, y);
            if (model.getCell(column, y) is { } cell)
            {
                if ((!onlyBelowEntryRow || !isAboveEntry) && canFallFrom(column, y))
                    return true;
                if (cell.portalAdditionalData is { isInType: true })
                    return false;
                if (checkGenerator(cell))
                    return true;
                if (isObstacle(cell) || cell.getCellWalls(Directions.DOWN | Directions.UP))
                    return false;
                if (cell.portalAdditionalData is { isInType: false })
                    return isOutPortalOpen(cell);
                if (isFallRow(column, y))
                    return true;
            }
            else if (isFallRow(column, y))
                return true;
            else if (!isAboveEntry)
                return false;
        }
        return isFallRow(column, 0);
    }

    private bool isFallRow(int column, int row) => _fallEntitiesRowsInColumn[column].Contains(row);

    private bool isHigherThanFallRow(int column, int row) =>
        _fallEntitiesRowsInColumn[column] is { Count: > 0 } rows && row < rows[0];

    /// <summary>Whether the piece of a cell could fall straight down.</summary>
    private bool canFallFrom(int column, int row) =>
        model.getCell(column, row) is { entity: { } entity } cell
        && cell.portalAdditionalData is not { isInType: true }
        && entity.isCanFall() && !cell.isBlockByCellModifier() && checkDownFallWalls(column, row);

    private static bool isObstacle(Cell cell) => cell.entity is { } entity && !entity.isCanFall() || cell.isBlockByCellModifier();

    private void findFallPath(Cell cell, Entity entity)
    {
        var (column, row) = cell.positionInModel;
        var target = _fallDirection switch
        {
            FallDirection.LEFT => column - 1,
            FallDirection.RIGHT => column + 1,
            _ => column,
        };
        var isFirst = checkIsFirstEntityFall(entity);
        blockCellForFalling(cell);
        _fallVO.addFallEntity(entity, FallNames.ofCell(column, row), column, row, target, row + 1, false, isFirst);
        setEntityToNewCell(target, row + 1, entity, cell);
    }

    private bool checkIsFirstEntityFall(Entity entity)
    {
        if (!isWorkOnSingleFall)
            return false;
        entity.behaveComponent.setChangeOFFallState(true);
        var isFirst = entity.behaveComponent.isStartToFall;
        entity.behaveComponent.dropFallStateFlags();
        return isFirst;
    }

    /// <summary>The entry of an exit portal, when a piece there can pass.</summary>
    private Cell? findDeliverable(Cell exit) =>
        partnerOf(exit) is { entity: { } entity } entry
        && !isPortalShut(entry)
        && entity.isCanFall() && !entity.behaveComponent.isFalling && !entry.isHidden()
            ? entry
            : null;

    /// <summary>Blocked portals carry nothing, in a forecast either: until they open, others fill the gap.</summary>
    private static bool isPortalShut(Cell portal) => portal.getBlockStatus(BlockPurpose.FALLING);

    private Cell? partnerOf(Cell portal) =>
        model.getCell(portal.portalAdditionalData!.supporterPosition.position);

    private bool isOutPortalOpen(Cell exit)
    {
        if (isPortalShut(exit))
            return false;
        var (column, row) = exit.portalAdditionalData!.supporterPosition.position;
        return !model.fieldAnalyst.checkBlockedInPortalCell(column, row, model) || checkAboveInPortal(column, row);
    }

    /// <summary>Nothing slides into an exit portal that will deliver a piece itself.</summary>
    private bool isFedExitPortal(Cell cell)
    {
        if (cell.portalAdditionalData is not { isInType: false } portal)
            return false;
        var (column, row) = portal.supporterPosition.position;
        return !isInPortalBlocked(column, row);
    }

    private bool isInPortalBlocked(int column, int row)
    {
        if (model.getCell(column, row) is not { } entry)
            return false;
        return isObstacle(entry) || !checkDownFallWalls(column, row) || !checkAboveInPortal(column, row);
    }

    /// <summary>Whether a piece can still arrive at an entry portal from above.</summary>
    private bool checkAboveInPortal(int column, int row)
    {
        for (var y = row; y >= 0; y--)
        {
            if (canFallFrom(column, y))
                return true;
            var cell = model.getCell(column, y);
            if (cell != null && (isObstacle(cell) || cell.getCellWalls(Directions.DOWN | Directions.UP)))
                return false;
            if (isFallRow(column, y))
                return true;
            if (cell == null)
                return false;
        }
        return false;
    }
}
