using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Elements;

/// <summary>An element that covers several cells takes one hit within some time, however many of its cells are struck.</summary>
public abstract class SpanningDamageBehaviour(Cell cell, CellModifierTypes type, float damageTime, Action changeCellModifierHitPoints)
    : ISpecialDamageBehaviour
{
    public void apply(GemColors destroyColor, EntityExplosionTypes explType, bool isNeighbor)
    {
        if (cell.getCompositeItemCell(type) is not { } itemCell || itemCell.isCellDamaged())
            return;
        itemCell.setCellDamaged();
        itemCell.setIgnoreReadyForDamageForAWhile(damageTime, itemCell.setCellReadyForDamage);
        changeCellModifierHitPoints();
    }
}
