using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View.Layers;

/// <summary>Whether the cell on one side carries the same layer.</summary>
public static class ModifierViewUtils
{
    public static bool hasNeighbour(NeigbourCellPosition position, Dictionary<NeigbourCellPosition, Cell?> neighbours, int hp,
        CellModifierTypes type) =>
        neighbours.GetValueOrDefault(position)?.getModifierByType(type)?.hp >= hp;

    public static bool hasNeighbour(NeigbourCellPosition position, Dictionary<NeigbourCellPosition, Cell?> neighbours, int hp,
        EntityModifierTypes type) =>
        neighbours.GetValueOrDefault(position)?.entity?.getModifierByType(type)?.hp >= hp;

    public static bool hasNeighbour(NeigbourCellPosition position, Dictionary<NeigbourCellPosition, Cell?> neighbours,
        Func<Cell, bool> comparer) =>
        neighbours.GetValueOrDefault(position) is { } neighbour && comparer(neighbour);

    /// <summary>Which of all eight carry a layer of cells with at least that many hit points.</summary>
    public static HasNeigbourData findNeighbours(Dictionary<NeigbourCellPosition, Cell?> neighbours, int hp, CellModifierTypes type) =>
        HasNeigbourData.find((neighbours, hp, type),
            static (position, asked) => hasNeighbour(position, asked.neighbours, asked.hp, asked.type));
}
