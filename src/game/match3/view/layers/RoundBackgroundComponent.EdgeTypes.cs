/*
 * Lists the pieces from which one cell of a joined surface is put together: its middle, one kind
 * for each side, and corner pieces chosen by the neighbours around that corner.
 */
namespace Velmora.Game.Match3.View.Layers;

public sealed partial class RoundBackgroundComponent
{
    /// <summary>The pieces of which a layer that joins over cells is drawn. Their pictures bear these names.</summary>
    public enum EdgeTypes
    {
        /// <summary>
        /// The numbers run from 1 to 31 without a gap, because setupBorders counts from this first
        /// piece to UPPER_LEFT_OUTER_LEFT_SQUARE. A piece numbered outside that range would never
        /// be switched by it.
        /// </summary>
        BOTTOM_EDGE_INNER = 1,
        BOTTOM_EDGE_OUTER = 2,
        BOTTOM_LEFT_INNER_CORNER = 3,
        BOTTOM_LEFT_OUTER_CORNER = 4,
        BOTTOM_LEFT_SQUARE = 5,
        BOTTOM_LEFT_UPPER_RIGHT_CONNECTION = 6,
        BOTTOM_RIGHT_INNER_CORNER = 7,
        BOTTOM_RIGHT_OUTER_CORNER = 8,
        BOTTOM_RIGHT_SQUARE = 9,
        CENTER = 10,
        LEFT_EDGE_INNER = 11,
        LEFT_EDGE_OUTER = 12,
        RIGHT_EDGE_INNER = 13,
        RIGHT_EDGE_OUTER = 14,
        UPPER_LEFT_BOTTOM_RIGHT_CONNECTION = 15,
        UPPER_LEFT_OUTER_CORNER = 16,
        UPPER_LEFT_SQUARE = 17,
        UPPER_RIGHT_OUTER_CORNER = 18,
        UPPER_RIGHT_SQUARE = 19,
        UPPER_EDGE_INNER = 20,
        UPPER_EDGE_OUTER = 21,
        UPPER_RIGHT_INNER_CORNER = 22,
        UPPER_LEFT_INNER_CORNER = 23,
        BOTTOM_RIGHT_OUTER_BOTTOM_SQUARE = 24,
        BOTTOM_RIGHT_OUTER_RIGHT_SQUARE = 25,
        BOTTOM_LEFT_OUTER_BOTTOM_SQUARE = 26,
        BOTTOM_LEFT_OUTER_LEFT_SQUARE = 27,
        UPPER_RIGHT_OUTER_UP_SQUARE = 28,
        UPPER_RIGHT_OUTER_RIGHT_SQUARE = 29,
        UPPER_LEFT_OUTER_UP_SQUARE = 30,
        UPPER_LEFT_OUTER_LEFT_SQUARE = 31,
    }
}
