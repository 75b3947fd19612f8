using Velmora.Game.Match3.Elements.BirdHouses;
using Velmora.Game.Match3.Elements.Bottles;
using Velmora.Game.Match3.Elements.CatBushes;
using Velmora.Game.Match3.Elements.Chests;
using Velmora.Game.Match3.Elements.ColoredBoxes;
using Velmora.Game.Match3.Elements.FlowerBoxes;
using Velmora.Game.Match3.Elements.Pencils;
using Velmora.Game.Match3.Elements.Pies;
using Velmora.Game.Match3.Elements.Planks;

namespace Velmora.Game.Match3.Model;

/// <summary>Finds the behaviour of each element that takes hits in a way of its own.</summary>
public static class SpecialDamageBehaviours
{
    /// <summary>The behaviour for an element of the cell, or null when hits do nothing to it.</summary>
    public static ISpecialDamageBehaviour? create(CellModifierTypes type, CellData.CellDamageComponent damage, Cell cell)
    {
        Action loseHitPoint = damage.changeCellModifierHitPoints;
        return type switch
        {
            CellModifierTypes.FLOWER_BOX => new FlowerBoxDamageBehaviour(cell, loseHitPoint),
            CellModifierTypes.BOTTLE => new BottleDamageBehaviour(cell, loseHitPoint),
            CellModifierTypes.BOTTLE_V2 => new BottleV2DamageBehaviour(cell, loseHitPoint),
            CellModifierTypes.COLORED_WOOD_BOX => new ColoredBoxDamageBehaviour(cell, loseHitPoint),
            CellModifierTypes.PENCIL => new PencilDamageBehaviour(cell, damage),
            CellModifierTypes.CHEST => new ChestDamageBehaviour(loseHitPoint),
            CellModifierTypes.WOODEN_PLANK => new WoodenPlankDamageBehaviour(cell, loseHitPoint),
            CellModifierTypes.CAT_BUSH => new CatBushDamageBehaviour(cell, loseHitPoint),
            CellModifierTypes.BIRD_HOUSE => new BirdHouseDamageBehaviour(cell, loseHitPoint),
            _ => null,
        };
    }

    /// <summary>The behaviour for a pie or bomb pie in the cell.</summary>
    public static IPieDamageBehaviour createPie(CellModifierTypes type, CellData.CellDamageComponent damage, Cell cell) => type == CellModifierTypes.PIE
        ? new PieDamageBehaviour(cell, damage.changeCellModifierHitPoints)
        : new BombPieDamageBehaviour(cell, damage.changeCellModifierHitPoints);
}
