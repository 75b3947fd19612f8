using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Elements.Pencils;

/// <summary>Every hit on a pencil box takes out a pencil and counts. The box stays, and takes the next hit at once.</summary>
public sealed class PencilDamageBehaviour(Cell cell, CellData.CellDamageComponent damage) : ISpecialDamageBehaviour
{
    public void apply(GemColors destroyColor, EntityExplosionTypes explType, bool isNeighbor)
    {
        if (damage.isDamaged || cell.getModifierByType(CellModifierTypes.PENCIL) == null)
            return;
        cell.damageModifier(CellModifierTypes.PENCIL);
        damage.setDamageData(CellData.DamageType.PENCIL, CellModifierTypes.PENCIL);
        damage.collect();
    }
}
