using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Elements.Bottles;

/// <summary>A bottle takes every direct hit, and feels matches of its colour beside it; one of all colours feels every match.</summary>
public abstract class BaseBottleDamageBehaviour(Cell cell, Action changeCellModifierHitPoints) : ISpecialDamageBehaviour
{
    public void apply(GemColors destroyColor, EntityExplosionTypes explType, bool isNeighbor)
    {
        if (!cell.isCellDamaged()
            && (!isNeighbor || getColor(cell) is { } color && (color == destroyColor || color == GemColors.MULTICOLOR)))
            changeCellModifierHitPoints();
    }

    protected abstract GemColors? getColor(Cell bottle);
}
