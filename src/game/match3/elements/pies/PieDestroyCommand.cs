using Velmora.Game.Content.Parameters;
using Velmora.Game.Match3.Bonus;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Fill.Algorithm;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Elements.Pies;

/// <summary>An eaten pie shakes the field, and then a wave from its cell hits every cell once and leaves no wall standing.</summary>
public class PieDestroyCommand : FieldCommand<Cell, Nothing>
{
    /// <summary>The wave sets out after so many times the time of a shake.</summary>
    private const float completionCoef = 1.5f;

    private readonly ObstaclesHelper _obstaclesHelper = new();
    private readonly GFF_SimplePredictor _predictor = new();
    private BonusActivator _bonusActivator = null!;
    private PieWaveDamageDealer _waveDamageDealer = null!;
    private float _lockTime;

    /// <summary>The kind of element, the cell of the pie and the cell that it struck.</summary>
    public event Action<CellModifierTypes, Cell, Cell>? onCellDamaged;

    /// <summary>Raised before a cell is struck: the kind of element, the cell of the pie and the cell that it is about to strike.</summary>
    public event Action<CellModifierTypes, Cell, Cell>? onCellAboutToBeDamaged;

    private LevelModel model => controller.levelModel;

    protected virtual CellModifierTypes type => CellModifierTypes.PIE;

    public override void initialize(ILevelController controller)
    {
        name = "PIE DESTROY COMMAND";
        base.initialize(controller);
        _obstaclesHelper.initialize(controller);
        _bonusActivator = new BonusActivator(controller);
        _waveDamageDealer = new PieWaveDamageDealer(model.clock);
        _lockTime = controller.gameParameters.getFloatValue(GameParametersKeys.BOMB_EXPLOSION_CELL_LOCK_TIME);
    }

    /// <summary>Waves overlap, so each holds the cells in its own name.</summary>
    protected override void executeExt(Cell startCell, Success success)
    {
        var initiator = new CellBlockInitiatorInfo(CellBlockInitiatorInfo.BlockedBy.Pie);
        List<Cell> targets = [.. model.getAllCells()];
        targets.ForEach(cell => cell.blockCell(initiator, BlockPurpose.ALL));
        model.fieldAnalyst.setGameFieldReadyToFill(false);
        model.activeBonusCounter++;
        _predictor.predict(targets);
        controller.elementView?.burstPie(startCell, type);
        model.clock.after(controller.animationParameters.RR_SHAKING_TWEEN_TIME * completionCoef, () =>
            _waveDamageDealer.applyDamage(startCell, targets, cell => strike(startCell, cell, initiator), () => complete(success)));
    }

    private void strike(Cell startCell, Cell cell, CellBlockInitiatorInfo initiator)
    {
        cell.blockCellForAWhile(initiator, BlockPurpose.ALL, _lockTime);
        onCellAboutToBeDamaged?.Invoke(CellModifierTypes.PIE, startCell, cell);
        if (cell.hasBonus() && !cell.hasEntityModifier())
            _bonusActivator.activateBonusByBonus(cell);
        else
            damage(cell);
        model.pieDamageEvents.raise(type, cell);
        onCellDamaged?.Invoke(CellModifierTypes.PIE, startCell, cell);
    }

    private void damage(Cell cell)
    {
        cell.tryToDamage(GemColors.NONE, EntityExplosionTypes.PIE, false);
        cell.setDestroyEffectGem(!cell.entity.isDestroyed());
        model.removeDestroyedEnities();
    }

    private void complete(Success success)
    {
        foreach (var cell in model.getAllCells())
            cell.removeCellWall(true, true, true, true);
        _obstaclesHelper.tryToRemoveHiddenStatue();
        _obstaclesHelper.tryToRemoveSpecialItem();
        model.activeBonusCounter--;
        success(default);
    }
}
