/*
 * Builds the table of swaps that bring the fourth piece into a two by two square, as offsets from
 * an anchor piece at (0, 0). A square can be entered at four corners, from two outer sides each,
 * and seen from four pieces, which gives 32 entries: eight indexes of four turns. The last four
 * indexes mirror the first four in the same order. MatchSearcher takes the first entry that fits,
 * so the order here decides which of several squares it reports.
 */
using Velmora.Game.Match3.Model;
using static Velmora.Game.Match3.Matching.Moves.PossibleTableBuilder;

namespace Velmora.Game.Match3.Matching.Moves;

/// <summary>Moves that complete a square of four.</summary>
public sealed class MatchJetPatterns
{
    /// <summary>By index, then by turn.</summary>
    public readonly Dictionary<int, Dictionary<Directions, PossibleCombination>> patterns;

    public MatchJetPatterns()
    {
        patterns = patternsTable();
    }

    private static Dictionary<int, Dictionary<Directions, PossibleCombination>> patternsTable()
    {
        var table = new Dictionary<int, Dictionary<Directions, PossibleCombination>>();
        // The anchor moves, hence -1: for DOWN it steps to (0, 1) and joins (0, 2), (-1, 1) and
        // (-1, 2).
        add(table, PossSearchType.Diagonal,
            (Directions.DOWN, (0, 1), [(0, 2), (-1, 1), (-1, 2)], -1),
            (Directions.LEFT, (-1, 0), [(-2, 0), (-2, -1), (-1, -1)], -1),
            (Directions.UP, (0, -1), [(0, -2), (1, -1), (1, -2)], -1),
            (Directions.RIGHT, (1, 0), [(2, 0), (1, 1), (2, 1)], -1));
        // The anchor stays, and a piece two cells away in a straight line steps next to it: for
        // DOWN, (-2, 0) goes to (-1, 0).
        add(table, PossSearchType.Diagonal,
            (Directions.DOWN, (-1, 0), [(-2, 0), (-1, 1), (0, 1)], 0),
            (Directions.LEFT, (0, -1), [(0, -2), (-1, 0), (-1, -1)], 0),
            (Directions.UP, (1, 0), [(2, 0), (1, -1), (0, -1)], 0),
            (Directions.RIGHT, (0, 1), [(0, 2), (1, 0), (1, 1)], 0));
        add(table, PossSearchType.Diagonal,
            (Directions.DOWN, (0, -1), [(-1, -1), (1, 0), (1, -1)], 0),
            (Directions.LEFT, (1, 0), [(1, -1), (0, 1), (1, 1)], 0),
            (Directions.UP, (0, 1), [(1, 1), (-1, 1), (-1, 0)], 0),
            (Directions.RIGHT, (-1, 0), [(-1, 1), (0, -1), (-1, -1)], 0));
        // The gap is the corner diagonal to the anchor: for DOWN, (-2, -1) steps to (-1, -1).
        add(table, PossSearchType.Diagonal,
            (Directions.DOWN, (-1, -1), [(-2, -1), (-1, 0), (0, -1)], 0),
            (Directions.LEFT, (1, -1), [(1, -2), (0, -1), (1, 0)], 0),
            (Directions.UP, (1, 1), [(2, 1), (0, 1), (1, 0)], 0),
            (Directions.RIGHT, (-1, 1), [(-1, 2), (0, 1), (-1, 0)], 0));
        add(table, PossSearchType.Diagonal,
            (Directions.DOWN, (0, 1), [(0, 2), (1, 1), (1, 2)], -1),
            (Directions.LEFT, (-1, 0), [(-2, 0), (-2, 1), (-1, 1)], -1),
            (Directions.UP, (0, -1), [(0, -2), (-1, -1), (-1, -2)], -1),
            (Directions.RIGHT, (1, 0), [(2, 0), (1, -1), (2, -1)], -1));
        add(table, PossSearchType.Diagonal,
            (Directions.DOWN, (1, 0), [(2, 0), (0, 1), (1, 1)], 0),
            (Directions.LEFT, (0, 1), [(0, 2), (-1, 0), (-1, 1)], 0),
            (Directions.UP, (-1, 0), [(-2, 0), (-1, -1), (0, -1)], 0),
            (Directions.RIGHT, (0, -1), [(0, -2), (1, 0), (1, -1)], 0));
        // The last number must follow the order of the offsets. DOWN and LEFT list the moving
        // piece last, so it is 2, while UP and RIGHT list it first, so it is 0; reordering the
        // offsets alone would make another piece move.
        add(table, PossSearchType.Diagonal,
            (Directions.DOWN, (0, -1), [(-1, 0), (-1, -1), (1, -1)], 2),
            (Directions.LEFT, (1, 0), [(0, -1), (1, -1), (1, 1)], 2),
            (Directions.UP, (0, 1), [(-1, 1), (1, 0), (1, 1)], 0),
            (Directions.RIGHT, (-1, 0), [(-1, -1), (-1, 1), (0, 1)], 0));
        add(table, PossSearchType.Diagonal,
            (Directions.DOWN, (1, -1), [(0, -1), (1, 0), (2, -1)], 2),
            (Directions.LEFT, (1, 1), [(1, 0), (0, 1), (1, 2)], 2),
            (Directions.UP, (-1, 1), [(0, 1), (-1, 0), (-2, 1)], 2),
            (Directions.RIGHT, (-1, -1), [(-1, 0), (0, -1), (-1, -2)], 2));
        return table;
    }
}
