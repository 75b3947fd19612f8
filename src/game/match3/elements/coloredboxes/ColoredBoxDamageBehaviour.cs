using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Elements.ColoredBoxes;

/// <summary>A coloured box takes every direct hit, but feels only matches of its own colour beside it.</summary>
public sealed class ColoredBoxDamageBehaviour(Cell cell, Action changeCellModifierHitPoints) : ISpecialDamageBehaviour
{
    public void apply(GemColors destroyColor, EntityExplosionTypes explType, bool isNeighbor)
    {
        if (!isNeighbor || cell.getModifierByType(CellModifierTypes.COLORED_WOOD_BOX)?.color == destroyColor)
            changeCellModifierHitPoints();
    }
}
