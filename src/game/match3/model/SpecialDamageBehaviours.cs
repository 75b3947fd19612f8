using Velmora.Game.Match3.Elements;

namespace Velmora.Game.Match3.Model;

/// <summary>Finds the behaviour of each element that takes hits in a way of its own.</summary>
public static class SpecialDamageBehaviours
{
    /// <summary>The behaviour for an element of the cell, or null when hits do nothing to it.</summary>
    public static ISpecialDamageBehaviour? create(CellModifierTypes type, CellData.CellDamageComponent damage, Cell cell) =>
        ElementTable.of(type).ownDamage?.Invoke(cell, damage);

    /// <summary>The behaviour for a pie or bomb pie in the cell.</summary>
    public static IPieDamageBehaviour createPie(CellModifierTypes type, CellData.CellDamageComponent damage, Cell cell) =>
        ElementTable.of(type).pieDamage!(cell, damage);
}
