/*
 * Lists the five-cell shapes in which a row of three and a column of three share a cell, as four
 * offsets from an anchor that is itself the fifth cell. The same shape appears once for each role
 * the anchor can play in it, so a search may start from whichever piece it holds. The first two
 * indexes are the plus, the next five the T and the last five the L. ReadyPatternsHolder fills the
 * table from its static constructor and then hands it to every holder, so a change to it would
 * show in all of them.
 */
using Velmora.Game.Match3.Model;
using static Velmora.Game.Match3.Matching.Moves.ReadyTableBuilder;

namespace Velmora.Game.Match3.Matching.Moves;

/// <summary>Finished T, L and plus shapes around an anchor. Entries name the cells beside the anchor.</summary>
public sealed class ReadyBombPatterns
{
    /// <summary>By index, then by turn; filled by <see cref="init"/>.</summary>
    public readonly Dictionary<int, Dictionary<Directions, GridPosition[]>> patterns = [];

    /// <summary>
    /// Run this once: indexes come from the table's size, so a second run would not fail but would
    /// append every shape again.
    /// </summary>
    public void init()
    {
        // The anchor is the centre of the plus. Turning it gives the same cells, so only DOWN is
        // stored, and a lookup of another turn at index 0 finds nothing.
        add(patterns,
            (Directions.DOWN, [(0, 1), (0, -1), (1, 0), (-1, 0)]));
        add(patterns,
            (Directions.DOWN, [(0, 1), (1, 1), (-1, 1), (0, 2)]),
            (Directions.LEFT, [(-1, 0), (-1, 1), (-1, -1), (-2, 0)]),
            (Directions.UP, [(0, -1), (-1, -1), (1, -1), (0, -2)]),
            (Directions.RIGHT, [(1, 0), (1, -1), (1, 1), (2, 0)]));
        // T shapes start here, with the anchor at one end of the bar: for DOWN the bar is (0, 0)
        // to (2, 0) and the stem leaves its middle, (1, 0), through (1, -1) to (1, -2).
        add(patterns,
            (Directions.DOWN, [(1, 0), (2, 0), (1, -1), (1, -2)]),
            (Directions.LEFT, [(0, -1), (0, -2), (-1, -1), (-2, -1)]),
            (Directions.UP, [(-1, 0), (-2, 0), (-1, 1), (-1, 2)]),
            (Directions.RIGHT, [(0, 1), (0, 2), (1, 1), (2, 1)]));
        add(patterns,
            (Directions.DOWN, [(-1, 0), (-2, 0), (-1, -1), (-1, -2)]),
            (Directions.LEFT, [(0, 1), (0, 2), (-1, 1), (-2, 1)]),
            (Directions.UP, [(1, 0), (2, 0), (1, 1), (1, 2)]),
            (Directions.RIGHT, [(0, -1), (0, -2), (1, -1), (2, -1)]));
        add(patterns,
            (Directions.DOWN, [(-1, 0), (1, 0), (0, -1), (0, -2)]),
            (Directions.LEFT, [(0, 1), (0, -1), (-1, 0), (-2, 0)]),
            (Directions.UP, [(1, 0), (-1, 0), (0, 1), (0, 2)]),
            (Directions.RIGHT, [(0, -1), (0, 1), (1, 0), (2, 0)]));
        add(patterns,
            (Directions.DOWN, [(0, -1), (0, 1), (1, -1), (-1, -1)]),
            (Directions.LEFT, [(-1, 0), (1, 0), (1, -1), (1, 1)]),
            (Directions.UP, [(0, 1), (0, -1), (-1, 1), (1, 1)]),
            (Directions.RIGHT, [(1, 0), (-1, 0), (-1, -1), (-1, 1)]));
        add(patterns,
            (Directions.DOWN, [(0, 1), (0, 2), (1, 2), (-1, 2)]),
            (Directions.LEFT, [(1, 0), (2, 0), (2, -1), (2, 1)]),
            (Directions.UP, [(0, -1), (0, -2), (-1, -2), (1, -2)]),
            (Directions.RIGHT, [(-1, 0), (-2, 0), (-2, -1), (-2, 1)]));
        // L shapes start here, with the anchor at the tip of an arm: for DOWN the corner is (0,
        // -2) and the other arm ends at (2, -2). The next index holds the same L seen from that
        // other tip.
        add(patterns,
            (Directions.DOWN, [(0, -1), (0, -2), (1, -2), (2, -2)]),
            (Directions.LEFT, [(1, 0), (2, 0), (2, 1), (2, 2)]),
            (Directions.UP, [(0, 1), (0, 2), (-1, 2), (-2, 2)]),
            (Directions.RIGHT, [(-1, 0), (-2, 0), (-2, -1), (-2, -2)]));
        add(patterns,
            (Directions.DOWN, [(-1, 0), (-2, 0), (-2, 1), (-2, 2)]),
            (Directions.LEFT, [(0, -1), (0, -2), (-1, -2), (-2, -2)]),
            (Directions.UP, [(1, 0), (2, 0), (2, -1), (2, -2)]),
            (Directions.RIGHT, [(0, 1), (0, 2), (1, 2), (2, 2)]));
        add(patterns,
            (Directions.DOWN, [(0, 1), (0, -1), (1, -1), (2, -1)]),
            (Directions.LEFT, [(-1, 0), (1, 0), (1, 1), (1, 2)]),
            (Directions.UP, [(0, -1), (0, 1), (-1, 1), (-2, 1)]),
            (Directions.RIGHT, [(1, 0), (-1, 0), (-1, -1), (-1, -2)]));
        add(patterns,
            (Directions.DOWN, [(1, 0), (-1, 0), (-1, 1), (-1, 2)]),
            (Directions.LEFT, [(0, 1), (0, -1), (-1, -1), (-2, -1)]),
            (Directions.UP, [(-1, 0), (1, 0), (1, -1), (1, -2)]),
            (Directions.RIGHT, [(0, -1), (0, 1), (1, 1), (2, 1)]));
        // The anchor is the corner, so both arms start beside it, and the four turns are the four
        // ways to pair a horizontal arm with a vertical one.
        add(patterns,
            (Directions.DOWN, [(1, 0), (2, 0), (0, 1), (0, 2)]),
            (Directions.LEFT, [(-1, 0), (-2, 0), (0, 1), (0, 2)]),
            (Directions.UP, [(-1, 0), (-2, 0), (0, -1), (0, -2)]),
            (Directions.RIGHT, [(1, 0), (2, 0), (0, -1), (0, -2)]));
    }
}
