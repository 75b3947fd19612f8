namespace Velmora.Game.Match3.Model;

/// <summary>The eight neighbour slots of a cell.</summary>
public enum NeigbourCellPosition
{
    left = 0,
    right = 1,
    up = 2,
    down = 3,
    left_up = 4,
    left_down = 5,
    right_up = 6,
    right_down = 7,
}
