using Velmora.Game.Match3.Elements.Pies;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Fill.Budget;
using Velmora.Game.Match3.Matching;
using Velmora.Game.Match3.Targets;

namespace Velmora.Game.Match3.Model;

/// <summary>
/// The field of the running level: its cells with their pieces and elements, and its settings. It runs without a
/// picture; what is seen follows it and is never asked.
/// </summary>
public sealed class LevelModel : ILevelModelCellChecker, IEntityDestroyedInvoker
{
    private const int MAX_COLORS = 6;

    /// <summary>The eight neighbours; maps and lists that are built from these tables keep their order.</summary>
    public static readonly (NeigbourCellPosition key, GridPosition offset)[] allNeighbourPositionsDict =
    [
        (NeigbourCellPosition.left, (-1, 0)), (NeigbourCellPosition.right, (1, 0)),
        (NeigbourCellPosition.up, (0, -1)), (NeigbourCellPosition.down, (0, 1)),
        (NeigbourCellPosition.left_down, (-1, 1)), (NeigbourCellPosition.left_up, (-1, -1)),
        (NeigbourCellPosition.right_down, (1, 1)), (NeigbourCellPosition.right_up, (1, -1)),
    ];

    public static readonly GridPosition[] allNeighbourPositionsList = [(-1, 0), (1, 0), (0, -1), (0, 1), (-1, 1),
        (-1, -1), (1, 1), (1, -1)];
    public static readonly GridPosition[] onlyDirectionsNeighbourPositionsList = [(-1, 0), (1, 0), (0, -1), (0, 1)];
    public static readonly GridPosition[] onlyDiagonalNeighbourPositionsList = [(-1, 1), (-1, -1), (1, 1), (1, -1)];
    public static readonly GridPosition[] distantNeighbourPositionsList = [(0, 2), (0, -2), (2, 0), (-2, 0)];

    public static readonly (Directions key, GridPosition offset)[] onlyDirectionsNeighbourPositions =
    [
        (Directions.LEFT, (-1, 0)), (Directions.RIGHT, (1, 0)), (Directions.UP, (0, -1)), (Directions.DOWN, (0, 1)),
    ];

    private readonly LevelModelCellChecker _cellChecker = new();
    private readonly CellBlockInitiatorInfo _blockinitiator = new(CellBlockInitiatorInfo.BlockedBy.InGameBooster);
    private readonly CellBlockInitiatorInfo _ingredientFallInitiator = new(CellBlockInitiatorInfo.BlockedBy.IngredientFall);
    private int _colorLimit;
    private LevelTargets? _targets;

    /// <summary>Raised when the goals are set, and by whoever changes one of them otherwise than by a hit.</summary>
    public event Action<LevelTargets>? onLevelTargetChanges;

    /// <summary>Raised at every look at the goals that finds all of them reached.</summary>
    public event Action? onLevelTargetsComplete;

    /// <summary>Raised for everything that counts: the cell, the index of the goal, and the goal.</summary>
    public event Action<Cell, int, Target>? onTargetCollect;

    /// <summary>Handed to each cell when it is signed, so listeners come before the cells.</summary>
    public Action<Cell>? onWallpaperWasDamaged;

    /// <summary>Handed to each cell when it is signed, so listeners come before the cells.</summary>
    public Action<Cell>? onOilWasDamaged;

    /// <summary>A bottle has broken; its drops are chosen.</summary>
    public Action<Cell>? onBottleWasDestroyed;

    /// <summary>A gift bottle has broken; its drops are chosen.</summary>
    public Action<Cell>? onBottleV2WasDestroyed;

    /// <summary>Cells are about to become free: what will fall into them can be planned.</summary>
    public Action? weHaveDestroyedGems;

    /// <summary>The next hit will free the cell, or its piece is destroyed already.</summary>
    public Action<Cell>? onCellMarkedToWorkWithAlgorithm;

    public event Action<Entity>? onEntityDestroyed;

    /// <summary>Raised for every hit that a cell reports.</summary>
    public event Action<Cell, CellData.CellDamageData>? onCellDamaged;

    public int levelId;
    public int levelVersion;
    public bool isBonusLevel;

    /// <summary>The best move that the last search has found.</summary>
    public Combination hintCombination = new();

    /// <summary>For each hidden statue and special item: its root cell and its size.</summary>
    public Dictionary<GridPosition, GridPosition> hiddenStatuesOriginCellsPosition = [];

    public LevelSize levelSize;
    public Cell?[,]? gameField;
    public int multicolorDelayCount;
    public int cookieDelayCount;
    public int cookieStartLives;
    public int singleIceDelayCount;
    public int doubleIceDelayCount;

    /// <summary>How many ingredients of each kind the level may bring.</summary>
    public Dictionary<IngredientTypes, int> possibleIngredientsCount = [];

    /// <summary>The level's own settings for the choice of new pieces.</summary>
    public LevelRtbaConfig rtba = new();

    /// <summary>Seconds for which nothing falls into a cell that has just been cleared.</summary>
    public float gemExplosionTime = 0.2f;

    /// <summary>Bonuses that are going off.</summary>
    public int activeBonusCounter;

    /// <summary>How many times the player went on after the moves ran out.</summary>
    public int failCounter;

    /// <summary>How many matches there have been on this field.</summary>
    public int matchesMade;

    /// <summary>Whether the starting pieces are in place.</summary>
    public bool isFieldCreated;

    public LevelModel(LevelClock? clock = null, Chance? chance = null)
    {
        this.clock = clock ?? new LevelClock();
        this.chance = chance ?? new Chance(1);
        pieDamageEvents.OnPieDamageApplied += pieQueue.onDamageApplied;
        pieDamageEvents.OnBombPieDamageApplied += bombPieQueue.onDamageApplied;
    }

    /// <summary>The time of the level.</summary>
    public LevelClock clock { get; }

    /// <summary>The chance that decides what happens on the field.</summary>
    public Chance chance { get; }

    /// <summary>The pies that wait to burst.</summary>
    public PieBombQueue pieQueue { get; } = new();

    public PieBombQueue bombPieQueue { get; } = new();

    public PieDamageEvents pieDamageEvents { get; } = new();

    /// <summary>Runs what destroyed elements set off; none on a field that only stands for itself.</summary>
    public CommandRunner? commandRunner;

    /// <summary>Takes back the pieces that leave the field; none on a field that only stands for itself.</summary>
    public EntityCreatorAndPool? entityPool;

    /// <summary>The goals of the level.</summary>
    public LevelTargets? targets
    {
        get => _targets;
        set
        {
            _targets = value;
            if (value != null)
                onLevelTargetChanges?.Invoke(value);
        }
    }

    /// <summary>How many colours the pieces have.</summary>
    public int colorLimit
    {
        get => _colorLimit;
        set => _colorLimit = Math.Min(value, MAX_COLORS);
    }

    /// <summary>Questions about the whole field, and whether it is at rest.</summary>
    public LevelModelGamefieldMethods fieldAnalyst { get; private set; } = new();

    public void initializeTargets(LevelVO levelVO)
    {
        var created = new LevelTargets(this);
        created.initialize(levelVO);
        targets = created;
    }

    /// <summary>Makes room for the cells. The goals come first.</summary>
    public void initializeModel()
    {
        possibleIngredientsCount = [];
        foreach (var target in _targets?.levelTargets.Values ?? Enumerable.Empty<Target>())
            if (target.isIngredient())
                possibleIngredientsCount.TryAdd(target.getIngredientType(), target.possibleLevelCount);
        isFieldCreated = false;
        gameField = new Cell?[levelSize.x, levelSize.y];
        fieldAnalyst = new LevelModelGamefieldMethods();
        hintCombination = new Combination();
        hiddenStatuesOriginCellsPosition = [];
    }

    /// <summary>Listens to what a cell reports.</summary>
    public void signOnCellsActions(Cell cell)
    {
        cell.tryCollectTarget += tryCollectTarget;
        cell.wallpaperWasDamaged += onWallpaperWasDamaged;
        cell.oilWasDamaged += onOilWasDamaged;
        cell.bottleWasDestroyed += onColorBottleWasDestroyed;
        cell.bottleV2WasDestroyed += onColorBottleV2WasDestroyed;
        cell.entityWasDamaged += onEntityWasDestroyed;
    }

    public void setGameFieldData(Cell cell) => gameField![cell.positionInModel.x, cell.positionInModel.y] = cell;

    /// <summary>Ends the making of the field: until then no place counts as having a cell.</summary>
    public void createCellExistFlags() => _cellChecker.createCellExistFlags(this);

    public Cell? getCell(int x, int y) => _cellChecker.isCellExist(x, y) ? gameField![x, y] : null;

    public Cell? getCell(GridPosition position) => getCell(position.x, position.y);

    public bool isCellExist(int x, int y) => _cellChecker.isCellExist(x, y);

    public bool isCellExist(GridPosition position) => isCellExist(position.x, position.y);

    public bool isCellExistAndHasEntity(int x, int y) => _cellChecker.isCellExistAndEntity(x, y, this);

    public bool isValidPosition(int x, int y) => _cellChecker.isValidPosition(x, y);

    public bool isPositionOutOfBounds(int x, int y) => _cellChecker.isPositionOutOfBounds(x, y);

    /// <summary>The cells of a row, from the left.</summary>
    public List<Cell> getRow(int row)
    {
        var cells = new List<Cell>();
        for (var x = 0; x < levelSize.x; x++)
            if (getCell(x, row) is { } cell)
                cells.Add(cell);
        return cells;
    }

    /// <summary>The cells of a column, from the top.</summary>
    public List<Cell> getColumn(int column)
    {
        var cells = new List<Cell>();
        for (var y = 0; y < levelSize.y; y++)
            if (getCell(column, y) is { } cell)
                cells.Add(cell);
        return cells;
    }

    /// <summary>All cells, column by column; always the same array.</summary>
    public Cell[] getAllCells() => fieldAnalyst.getAllCells(this);

    /// <summary>All eight neighbours by their place; null where there is no cell.</summary>
    public Dictionary<NeigbourCellPosition, Cell?> getAllNeighbourCells(Cell cell)
    {
        var neighbours = new Dictionary<NeigbourCellPosition, Cell?>(allNeighbourPositionsDict.Length);
        foreach (var (key, offset) in allNeighbourPositionsDict)
            neighbours.Add(key, getCell(cell.positionInModel + offset));
        return neighbours;
    }

    /// <summary>The neighbours in a list that the next such question uses again.</summary>
    public List<Cell> getNeighborCells(GridPosition position, bool needCheckEntities, bool needGetDiagonalNeighbors) =>
        fieldAnalyst.getNeighborCells(this, position, needCheckEntities, needGetDiagonalNeighbors);

    public void executeForAllCells(Action<Cell>? callback)
    {
        if (gameField == null || callback == null)
            return;
        foreach (var cell in getAllCells())
            callback(cell);
    }

    /// <summary>Whether nothing moves and nothing is missing.</summary>
    public bool isGameFieldStable() => fieldAnalyst.isGameFieldReadyToFill && fieldAnalyst.isGameFieldFilled;

    public void AddOnEntityWasDestroyedListener(Action<Entity> listener) => onEntityDestroyed += listener;

    public void RemoveOnEntityWasDestroyedListeners() => onEntityDestroyed = null;

    /// <summary>Blocks or frees the whole field for a booster.</summary>
    public void setFieldBlockStatus(BlockPurpose purpose, bool block)
    {
        foreach (var cell in getAllCells())
        {
            if (block)
                cell.blockCell(_blockinitiator, purpose);
            else
                cell.unblockCell(_blockinitiator, purpose);
        }
    }

    public void setCellsReadyForDamage()
    {
        foreach (var cell in getAllCells())
            cell.setCellReadyForDamage();
    }

    /// <summary>Puts the field back as it was before a trial fall.</summary>
    public void returnGamefieldBeforeFallDownCalculations(CellCopy?[,] copies)
    {
        foreach (var cell in getAllCells())
        {
            var copy = copies[cell.positionInModel.x, cell.positionInModel.y]!;
            cell.setAllModifiers(copy.cellModifiersCopy);
            cell.entity = copy.entityCopy;
            if (cell.entity == null)
                continue;
            cell.entity.setBehaviourComponentData(copy.entityBehaveComponent);
            cell.setAllEntityModifiers(copy.entityModifiersCopy);
        }
    }

    /// <summary>Counts a hit for the goals that ask for it.</summary>
    public void tryCollectTarget(Cell cell, CellData.CellDamageData data)
    {
        onCellDamaged?.Invoke(cell, data);
        if (_targets != null)
            handleComleteData(cell, _targets.tryCollectTarget(data));
    }

    /// <summary>Tells what has counted, and looks whether that was all.</summary>
    public void handleComleteData(Cell cell, List<TargetCompletionData> completionData)
    {
        foreach (var data in completionData)
            onTargetCollect?.Invoke(cell, data.targetKey, _targets!.levelTargets[data.targetKey]);
        checkLevelTargetsComplete();
    }

    public void checkLevelTargetsComplete()
    {
        if (_targets != null && _targets.areAllTargetsCompleted())
            onLevelTargetsComplete?.Invoke();
    }

    /// <summary>Takes an ingredient off the field and counts it.</summary>
    public void collectIngredient(Cell cell)
    {
        if (_targets != null)
            handleComleteData(cell, _targets.collectIngredient(cell));
        takeOff(cell);
        cell.blockCellForAWhile(_ingredientFallInitiator, BlockPurpose.FALLING, AnimationParameters.INGREDIENT_REMOVE_TIME);
    }

    /// <summary>Counts items that were uncovered. The caller looks afterwards whether that was all.</summary>
    public void increaseTargetByType(CellModifierTypes type, List<GridPosition> positions)
    {
        _targets!.increaseTargetByType(type, positions.Count);
        var key = _targets.getTargetIndexByType(type);
        foreach (var position in positions)
            onTargetCollect?.Invoke(gameField![position.x, position.y]!, key, _targets.levelTargets[key]);
    }

    /// <summary>Takes the destroyed pieces off the field.</summary>
    public void removeDestroyedEnities()
    {
        foreach (var cell in getAllCells())
            if (cell.entity.isDestroyed())
                takeOff(cell);
    }

    public void dropEntitiesDestroyFlag()
    {
        foreach (var cell in getAllCells())
            cell.entity?.behaveComponent.setIsDestroyedFlag(false);
    }

    /// <summary>Those of the neighbours between which and the cell no wall stands.</summary>
    public List<Cell> checkWallsOfNeighbourCells(List<Cell> neighbours, Cell cell)
    {
        var open = new List<Cell>(neighbours.Count);
        foreach (var neighbour in neighbours)
            if (!CommonUseMethods.isWallOnPath(cell, neighbour))
                open.Add(neighbour);
        return open;
    }

    /// <summary>Empties the field at the end of its level. Nothing that waited for it happens any more.</summary>
    public void destroyModel()
    {
        RemoveOnEntityWasDestroyedListeners();
        clock.clear();
        foreach (var cell in getAllCells())
        {
            cell.entity?.clearView();
            cell.clearView();
            cell.clearData();
        }
        _cellChecker.clearCellExistFlags();
        failCounter = 0;
        activeBonusCounter = 0;
        hintCombination = new Combination();
        gameField = null;
        isFieldCreated = false;
        _targets = null;
    }

    /// <summary>Takes the piece of a cell off the field, without a hit.</summary>
    public void takeOff(Cell cell)
    {
        if (cell.entity is not { } entity)
            return;
        cell.entity = null;
        entityPool?.addToPool(entity);
    }

    private void onColorBottleWasDestroyed(Cell cell)
    {
        cell.bottleAdditionalData?.setupBottleDrops(chance);
        onBottleWasDestroyed?.Invoke(cell);
    }

    private void onColorBottleV2WasDestroyed(Cell cell)
    {
        cell.bottleV2AdditionalData?.setupBottleDrops();
        onBottleV2WasDestroyed?.Invoke(cell);
    }

    private void onEntityWasDestroyed(Entity entity) => onEntityDestroyed?.Invoke(entity);
}
