using Velmora.Game.Match3.Model;
using static Velmora.Game.Match3.Model.CellModifierTypes;

namespace Velmora.Game.Match3.Elements.Carpet;

/// <summary>What stands in the way of the carpet.</summary>
public static class CarpetRules
{
    private static readonly CellModifierTypes[] _closed =
        [CAT, BOTTLE, BOTTLE_V2, BOTTLE_V2_TS, FLOWER_BOX, CHEST, COLORED_WALL, COLORED_WOOD_BOX, BASKET, BIRD_HOUSE];

    private static readonly CellModifierTypes[] _stopping = [WOOD_BOX, SPECIAL_ITEM_TILE, WOODEN_PLANK, BOMB_PIE, GENERATOR];
    private static readonly CellModifierTypes[] _floors = [CARPET, GRASS, PARQUET];

    /// <summary>Whether a hit on the cell lays no carpet there, even one that clears it, and carpet that lies there doesn't spread.</summary>
    public static bool doesPreventSpreadOfCarpet(Cell cell) => isClosed(cell) || cell.hasModifier(_stopping) || cell.hasCookie();

    public static bool canBeSpawnedIn(Cell cell) => !isClosed(cell) && !cell.hasModifier(_floors);

    /// <summary>Whether the cell has carpet that can spread.</summary>
    public static bool hasOpenCarpet(Cell? cell) => cell.hasCarpet() && !doesPreventSpreadOfCarpet(cell!);

    private static bool isClosed(Cell cell) =>
        cell.hasModifier(_closed) || cell.hasNut() || cell.hasRingBox() || cell.hasKey() || cell.hasIngredient() || cell.hasEntityModifier();
}
