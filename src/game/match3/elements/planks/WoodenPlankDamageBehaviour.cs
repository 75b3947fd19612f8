using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Fill.Algorithm;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Elements.Planks;

/// <summary>When one plank of a group breaks, the others follow it, the nearest first.</summary>
public sealed class WoodenPlankDamageBehaviour(Cell cell, Action changeCellModifierHitPoints) : ISpecialDamageBehaviour
{
    /// <summary>Seconds for each cell of distance.</summary>
    private const float COEF = 0.2f;

    private readonly GFF_SimplePredictor _predictor = new();
    private readonly CellBlockInitiatorInfo _cellBlockInitiator = new(cell);

    public void apply(GemColors destroyColor, EntityExplosionTypes explType, bool isNeighbor)
    {
        if (cell.isCellDamaged() || cell.getHigestModifier() is not { cellModifierType: CellModifierTypes.WOODEN_PLANK } plank)
            return;
        if (plank.hp > 0)
            changeCellModifierHitPoints();
        if (plank.hp == 0)
            breakGroup(plank.group);
    }

    private void breakGroup(int? group)
    {
        var model = cell.levelModel;
        var planks = new List<Cell>(Array.FindAll(model.getAllCells(),
            other => group != null && other.getModifierByType(CellModifierTypes.WOODEN_PLANK)?.group == group));
        _predictor.predict(planks);
        foreach (var plank in planks)
        {
            var way = plank.positionInModel - cell.positionInModel;
            var delay = COEF * MathF.Sqrt(way.x * way.x + way.y * way.y);
            model.clock.after(delay, () => breakPlank(plank));
            plank.blockCellForAWhile(_cellBlockInitiator, BlockPurpose.ALL, delay + model.gemExplosionTime);
        }
    }

    /// <summary>Goals count the hit points of planks, so those that it still had count at once.</summary>
    private static void breakPlank(Cell plank)
    {
        var hitPoints = plank.getModifierHitPoints(CellModifierTypes.WOODEN_PLANK);
        plank.setModifierHp(CellModifierTypes.WOODEN_PLANK, 0);
        var record = new CellData.CellDamageData
        {
            type = CellData.DamageType.CELL_MODIFIER,
            cellModifier = CellModifierTypes.WOODEN_PLANK,
        };
        for (; hitPoints > 0; hitPoints--)
            plank.raiseTryCollectTarget(record);
    }
}
