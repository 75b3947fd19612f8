using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View.Layers;

/// <summary>Whether a layer is drawn in its cell, and which of the eight neighbours carry it too.</summary>
public readonly record struct HasNeigbourData(
    bool center, bool bottom, bool up, bool left, bool right, bool right_up, bool right_bottom, bool left_up, bool left_bottom)
{
    /// <summary>A cell that joins no other.</summary>
    public static HasNeigbourData alone => new() { center = true };

    /// <summary>
    /// Asks about each of the eight neighbours; what the question needs is handed through, so that asking makes no garbage.
    /// </summary>
    public static HasNeigbourData find<T>(T about, Func<NeigbourCellPosition, T, bool> has) => new(true,
        has(NeigbourCellPosition.down, about), has(NeigbourCellPosition.up, about),
        has(NeigbourCellPosition.left, about), has(NeigbourCellPosition.right, about),
        has(NeigbourCellPosition.right_up, about), has(NeigbourCellPosition.right_down, about),
        has(NeigbourCellPosition.left_up, about), has(NeigbourCellPosition.left_down, about));
}
