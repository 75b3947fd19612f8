using Velmora.Game.Match3.Bonus.Patterns;
using Velmora.Game.Match3.Elements;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Feedback;
using Velmora.Game.Match3.Fill.Algorithm;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Bonus.Behaviours;

/// <summary>
/// What all bonuses that go off share. Each holds its cells under one initiator; a block for a while that a hit brings also
/// ends what was held before, so that a struck cell frees itself.
/// </summary>
public abstract class BaseBonusBehaviour : IBonusBehaviour, IBonusDamageActions
{
    protected const BlockPurpose HOLD = BlockPurpose.FALLING | BlockPurpose.SWITCHING;

    private static readonly GridPosition[] _sidesOfRow = [(0, -1), (0, 1)];
    private static readonly GridPosition[] _sidesOfColumn = [(-1, 0), (1, 0)];

    protected readonly ILevelController levelController;
    protected readonly GFF_BasePredictor predictor = new GFF_SimplePredictor();
    private readonly ObstaclesHelper _obstaclesHelper = new();
    private readonly BonusActivator _bonusActivator;
    private readonly CellBlockInitiatorInfo _blockInitiator;

    /// <param name="bonusType">The kind that is told with each hit.</param>
    protected BaseBonusBehaviour(Cell cellToActivateBonus, ILevelController levelController, BonusTypes bonusType)
    {
        this.cellToActivateBonus = cellToActivateBonus;
        this.levelController = levelController;
        this.bonusType = bonusType;
        _bonusActivator = new BonusActivator(levelController);
        _obstaclesHelper.initialize(levelController);
        _blockInitiator = new CellBlockInitiatorInfo(cellToActivateBonus);
    }

    public event Action<BonusTypes, Cell, Cell>? onCellDamaged;
    public event Action<BonusTypes, Cell, Cell>? onCellAboutToBeDamaged;

    public bool isRunning { get; set; }

    protected Cell cellToActivateBonus { get; }

    protected BonusTypes bonusType { get; }

    /// <summary>The cells that the bonus strikes.</summary>
    protected List<Cell> targets { get; set; } = [];

    /// <summary>The pattern of the bonus on its cell.</summary>
    protected IExplosionPattern pattern => PatternsOfExplosions.getExplodePatternByType(cellToActivateBonus)!;

    protected LevelModel model => levelController.levelModel;

    protected IBonusView? view => levelController.bonusView;

    protected IHapticEventsController? haptics => levelController.haptics;

    public virtual void prepareToRun()
    {
        targets = pattern.getExplodeAreaByPattern(cellToActivateBonus);
        block(cellToActivateBonus, BlockPurpose.ALL);
        blockTargets(HOLD);
        model.activeBonusCounter++;
    }

    public abstract void run(Action onComplete);

    public virtual void cancel()
    {
        unblock(cellToActivateBonus);
        foreach (var cell in targets)
            unblock(cell);
        model.activeBonusCounter--;
    }

    protected float parameter(string key) => levelController.gameParameters.getFloatValue(key);

    protected void block(Cell cell, BlockPurpose purpose) => cell.blockCell(_blockInitiator, purpose);

    protected void blockForAWhile(Cell cell, BlockPurpose purpose, float seconds) =>
        cell.blockCellForAWhile(_blockInitiator, purpose, seconds);

    protected void blockTargets(BlockPurpose purpose)
    {
        foreach (var cell in targets)
            block(cell, purpose);
    }

    protected void unblock(Cell cell) => cell.unblockCell(_blockInitiator, BlockPurpose.ALL);

    /// <summary>Whether the cell holds a bonus that a blast sets off instead of destroying it. Covers take the blow themselves.</summary>
    protected static bool hasBareBonus(Cell cell) => cell.hasBonus() && !cell.hasEntityModifier();

    /// <summary>One blow on a cell, or the start of the bonus in it, with everything that others hear of it.</summary>
    protected void strike(Cell cell, Action<Cell> damage)
    {
        raiseCellAboutToBeDamaged(cell);
        if (hasBareBonus(cell) && cell != cellToActivateBonus)
            setOff(cell);
        else
            damage(cell);
        raiseCellDamaged(cell);
    }

    protected void setOff(Cell cell) => _bonusActivator.activateBonusByBonus(cell);

    protected void damage(Cell cell, EntityExplosionTypes type)
    {
        cell.tryToDamage(GemColors.NONE, type, false);
        // What is left of a bonus that became part of a pair must not outlast the pair.
        if (cell.entity is { entityType: EntityTypes.NONE } leftover && !leftover.hasAnyModifier())
            cell.destroyEntity();
        cell.setDestroyEffectGem(false);
        model.removeDestroyedEnities();
    }

    protected void raiseCellAboutToBeDamaged(Cell cell) => onCellAboutToBeDamaged?.Invoke(bonusType, cellToActivateBonus, cell);

    protected void raiseCellDamaged(Cell cell) => onCellDamaged?.Invoke(bonusType, cellToActivateBonus, cell);

    /// <summary>The neighbours on which a blow to this cell has an effect: only a plain piece on its last hit point passes it on.</summary>
    protected List<Cell> getNeighborsOfPlainPiece(Cell cell) =>
        cell.hasColoredEntityLastHP() && !cell.hasEntityModifier()
            ? model.checkWallsOfNeighbourCells(model.getNeighborCells(cell.positionInModel, false, false), cell)
            : [];

    /// <summary>What stands beside the line of a rocket feels it pass, and also what flanks the cell from which it sets out.</summary>
    protected void damageBesideLine(Cell struck, bool isVertical)
    {
        var beside = getNeighborsOfPlainPiece(struck);
        if (struck == cellToActivateBonus)
            foreach (var side in isVertical ? _sidesOfColumn : _sidesOfRow)
                if (model.getCell(struck.positionInModel + side) is { } flank && !beside.Contains(flank))
                    beside.Add(flank);
        foreach (var cell in beside)
            if (!targets.Contains(cell))
                cell.tryToDamage(GemColors.NONE, EntityExplosionTypes.ROCKET, true);
    }

    /// <summary>The piece of a bonus goes with it, even where something else has struck its cell in the same step.</summary>
    protected void removeOwnPiece()
    {
        if (hasBareBonus(cellToActivateBonus) && !cellToActivateBonus.entity.isDestroyed())
            cellToActivateBonus.destroyEntity();
        model.removeDestroyedEnities();
    }

    /// <summary>Tears down the walls between the places of a shape and its middle, but not those around it.</summary>
    protected void removeWallsInside(IExplosionPattern shape)
    {
        List<GridPosition> places = [.. shape.getPatternCoords(cellToActivateBonus), cellToActivateBonus.positionInModel];
        foreach (var at in places)
            model.getCell(at)?.removeCellWall(
                places.Contains(at + (-1, 0)), places.Contains(at + (1, 0)), places.Contains(at + (0, -1)), places.Contains(at + (0, 1)));
    }

    protected void removeUncoveredItems()
    {
        _obstaclesHelper.tryToRemoveHiddenStatue();
        _obstaclesHelper.tryToRemoveSpecialItem();
    }

    /// <summary>The last blow has landed.</summary>
    protected void complete(Action onComplete)
    {
        removeUncoveredItems();
        model.activeBonusCounter--;
        onComplete();
    }
}
