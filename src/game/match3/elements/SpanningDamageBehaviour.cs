using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Elements;

/// <summary>An element that covers several cells takes one hit within some time, however many of its cells are struck.</summary>
public sealed class SpanningDamageBehaviour(Cell cell, CellModifierTypes type, float damageTime, Action changeCellModifierHitPoints) : ISpecialDamageBehaviour
{
    public const float BIRD_HOUSE_DAMAGE_TIME = 0.4f;
    public const float CAT_BUSH_DAMAGE_TIME = 1.3f;

    public void apply(GemColors destroyColor, EntityExplosionTypes explType, bool isNeighbor)
    {
        if (cell.getCompositeItemCell(type) is not { } itemCell || itemCell.isCellDamaged())
            return;
        itemCell.setCellDamaged();
        itemCell.setIgnoreReadyForDamageForAWhile(damageTime, itemCell.setCellReadyForDamage);
        changeCellModifierHitPoints();
    }
}
