/*
 * Builds the table of swaps that finish a row or column of five, written as offsets from an anchor
 * piece at (0, 0). An entry gives the place to fill, four places that must match the anchor's
 * colour, and the piece that moves: -1 for the anchor, otherwise an index into those four. The
 * five indexes view the same move from each of its five pieces, so MatchSearcher can find it from
 * whichever one it takes as anchor.
 */
using Velmora.Game.Match3.Model;
using static Velmora.Game.Match3.Matching.Moves.PossibleTableBuilder;

namespace Velmora.Game.Match3.Matching.Moves;

/// <summary>Moves that complete a line of five.</summary>
public sealed class Match5Patterns
{
    /// <summary>By index, then by turn.</summary>
    public readonly Dictionary<int, Dictionary<Directions, PossibleCombination>> patterns;

    public Match5Patterns()
    {
        patterns = patternsTable();
    }

    private static Dictionary<int, Dictionary<Directions, PossibleCombination>> patternsTable()
    {
        var table = new Dictionary<int, Dictionary<Directions, PossibleCombination>>();
        // The anchor itself moves: for DOWN it steps from (0, 0) to (1, 0), between (1, -1) and
        // (1, 1), and closes column 1 from -2 to 2.
        add(table, PossSearchType.Diagonal,
            (Directions.DOWN, (1, 0), [(1, 1), (1, 2), (1, -1), (1, -2)], -1),
            (Directions.LEFT, (0, 1), [(-1, 1), (-2, 1), (1, 1), (2, 1)], -1),
            (Directions.UP, (-1, 0), [(-1, -1), (-1, -2), (-1, 1), (-1, 2)], -1),
            (Directions.RIGHT, (0, -1), [(-1, -1), (-2, -1), (1, -1), (2, -1)], -1));
        // From here on the anchor stays and neighbour 3 moves. The gap is the middle of the line,
        // as a gap elsewhere would leave at least three in a row already: for DOWN, 0, 1, 3 and 4
        // stand and (-1, 2) steps into (0, 2).
        add(table, PossSearchType.Diagonal,
            (Directions.DOWN, (0, 2), [(0, 1), (0, 3), (0, 4), (-1, 2)], 3),
            (Directions.LEFT, (-2, 0), [(-1, 0), (-3, 0), (-4, 0), (-2, -1)], 3),
            (Directions.UP, (2, 0), [(1, 0), (3, 0), (4, 0), (2, 1)], 3),
            (Directions.RIGHT, (0, -2), [(0, -1), (0, -3), (0, -4), (1, -2)], 3));
        add(table, PossSearchType.Diagonal,
            (Directions.DOWN, (0, 1), [(0, -1), (0, 2), (0, 3), (-1, 1)], 3),
            (Directions.LEFT, (-1, 0), [(1, 0), (-2, 0), (-3, 0), (-1, -1)], 3),
            (Directions.UP, (1, 0), [(-1, 0), (2, 0), (3, 0), (1, 1)], 3),
            (Directions.RIGHT, (0, -1), [(0, 1), (0, -2), (0, -3), (1, -1)], 3));
        add(table, PossSearchType.Diagonal,
            (Directions.DOWN, (0, -1), [(0, 1), (0, -2), (0, -3), (-1, -1)], 3),
            (Directions.LEFT, (1, 0), [(-1, 0), (2, 0), (3, 0), (1, -1)], 3),
            (Directions.UP, (-1, 0), [(1, 0), (-2, 0), (-3, 0), (-1, 1)], 3),
            (Directions.RIGHT, (0, 1), [(0, -1), (0, 2), (0, 3), (1, 1)], 3));
        add(table, PossSearchType.Diagonal,
            (Directions.DOWN, (0, -2), [(0, -1), (0, -3), (0, -4), (-1, -2)], 3),
            (Directions.LEFT, (2, 0), [(1, 0), (3, 0), (4, 0), (2, -1)], 3),
            (Directions.UP, (-2, 0), [(-1, 0), (-3, 0), (-4, 0), (-2, 1)], 3),
            (Directions.RIGHT, (0, 2), [(0, 1), (0, 3), (0, 4), (1, 2)], 3));
        return table;
    }
}
