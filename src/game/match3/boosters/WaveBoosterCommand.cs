using Velmora.Game.Match3.Bonus;
using Velmora.Game.Match3.Elements;
using Velmora.Game.Match3.Elements.Descriptions;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Boosters;

/// <summary>A booster whose blows run along a line of cells, from the touched one to both ends.</summary>
/// <param name="boosterType">Which one it is.</param>
/// <param name="waveCoef">Seconds from one cell to the next.</param>
public abstract class WaveBoosterCommand(InGameBoosterTypes boosterType, float waveCoef)
    : FieldCommand<Cell, InGameBoosterCommandReturnValue>
{
    /// <summary>Seconds before the touched cell is hit.</summary>
    public const float LAUNCH_DELAY = 0.15f;

    private const Directions ALL_SIDES = Directions.LEFT | Directions.RIGHT | Directions.DOWN | Directions.UP;

    protected readonly CellBlockInitiatorInfo _blockInitiator = new(CellBlockInitiatorInfo.BlockedBy.InGameBooster);
    private readonly ObstaclesHelper _obstaclesHelper = new();

    /// <summary>The booster, the touched cell and the cell that was hit.</summary>
    public event Action<InGameBoosterTypes, Cell, Cell>? onCellDamaged;

    /// <summary>Raised before a cell is hit: the booster, the touched cell and the cell that is about to be hit.</summary>
    public event Action<InGameBoosterTypes, Cell, Cell>? onCellAboutToBeDamaged;

    protected LevelModel model => controller.levelModel;

    /// <summary>Whether a cell holds something that the wave would break or set off.</summary>
    public static bool wouldStrike(Cell cell) => !cell.isHidden() && (cell.getCellWalls(ALL_SIDES) || (cell.entity is { } piece
        ? !piece.isImmuneToDamage() || piece.hasAnyModifier()
        : cell.getHigestModifier() is { isRemnant: false } top && ElementTable.of(top.cellModifierType).hitBy.HasFlag(HitKinds.Inside)));

    public override void initialize(ILevelController controller)
    {
        base.initialize(controller);
        _obstaclesHelper.initialize(controller);
    }

    /// <summary>The cells of its line, ready for the wave.</summary>
    protected abstract List<Cell> setupTargets(Cell touchedCell);

    /// <summary>Seconds for which a cell is held after its hit.</summary>
    protected abstract float getCellBlockingTime();

    protected override void executeExt(Cell touchedCell, Success success)
    {
        var targets = setupTargets(touchedCell);
        model.fieldAnalyst.setGameFieldReadyToFill(false);
        model.activeBonusCounter++;
        new WaveDamageDealer(model.clock) { waveExplosionCoef = waveCoef, launchDelay = LAUNCH_DELAY }
            .applyDamage(touchedCell, targets, cell => onDamageApplied(touchedCell, cell), () => endCommand(success));
        controller.bonusView?.shake(touchedCell, targets, ShakeTypes.ROCKET);
        model.removeDestroyedEnities();
    }

    private void onDamageApplied(Cell touchedCell, Cell cell)
    {
        cell.blockCellForAWhile(_blockInitiator, BlockPurpose.ALL, getCellBlockingTime());
        onCellAboutToBeDamaged?.Invoke(boosterType, touchedCell, cell);
        CommonUseMethods.removeWallsAround(cell);
        if (cell.hasBonus() && !cell.hasEntityModifier())
        {
            new BonusActivator(controller).activateBonusByBonus(cell);
        }
        else
        {
            cell.tryToDamage(GemColors.NONE, EntityExplosionTypes.BOMB, false);
            cell.setDestroyEffectGem(!cell.entity.isDestroyed());
            model.removeDestroyedEnities();
        }
        onCellDamaged?.Invoke(boosterType, touchedCell, cell);
    }

    private void endCommand(Success success)
    {
        _obstaclesHelper.tryToRemoveHiddenStatue();
        _obstaclesHelper.tryToRemoveSpecialItem();
        model.activeBonusCounter--;
        success(new InGameBoosterCommandReturnValue(true, boosterType));
    }
}
