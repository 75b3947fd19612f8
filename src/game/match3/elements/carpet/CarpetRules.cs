using Velmora.Game.Match3.Elements.Descriptions;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Elements.Carpet;

/// <summary>What stands in the way of the carpet.</summary>
public static class CarpetRules
{
    private static readonly ulong _closed = maskOf(CarpetRoom.Closed);
    private static readonly ulong _stopping = maskOf(CarpetRoom.Stops);
    private static readonly ulong _floors = maskOf(CarpetRoom.Floor);

    /// <summary>
    /// Whether a hit on the cell lays no carpet there, even one that clears it, and carpet that lies there doesn't spread.
    /// </summary>
    public static bool doesPreventSpreadOfCarpet(Cell cell) => isClosed(cell) || (cell.modifiersHash & _stopping) != 0 || cell.hasCookie();

    public static bool canBeSpawnedIn(Cell cell) => !isClosed(cell) && (cell.modifiersHash & _floors) == 0;

    /// <summary>Whether the cell has carpet that can spread.</summary>
    public static bool hasOpenCarpet(Cell? cell) => cell.hasCarpet() && !doesPreventSpreadOfCarpet(cell!);

    private static bool isClosed(Cell cell) =>
        (cell.modifiersHash & _closed) != 0 || cell.hasNut() || cell.hasRingBox() || cell.hasKey() || cell.hasIngredient()
        || cell.hasEntityModifier();

    private static ulong maskOf(CarpetRoom room) => ElementTable.maskOf(element => element.carpet == room);
}
