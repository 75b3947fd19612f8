using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View.Layers;

/// <summary>Whether a layer is drawn in its cell, and which of the eight neighbours carry it too.</summary>
public readonly record struct HasNeigbourData(
    bool center, bool bottom, bool up, bool left, bool right, bool right_up, bool right_bottom, bool left_up, bool left_bottom)
{
    public static HasNeigbourData find(Dictionary<NeigbourCellPosition, Cell?> neighbours, bool center, Func<Cell, bool> carries)
    {
        return new HasNeigbourData(center, at(NeigbourCellPosition.down), at(NeigbourCellPosition.up), at(NeigbourCellPosition.left), at(NeigbourCellPosition.right),
            at(NeigbourCellPosition.right_up), at(NeigbourCellPosition.right_down), at(NeigbourCellPosition.left_up), at(NeigbourCellPosition.left_down));

        bool at(NeigbourCellPosition position) => neighbours.GetValueOrDefault(position) is { } neighbour && carries(neighbour);
    }
}
