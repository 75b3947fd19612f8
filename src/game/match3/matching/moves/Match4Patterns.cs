/*
 * Lists the swaps that fill an inner gap in a line of four, as offsets from one of its pieces at
 * (0, 0), with y growing downwards. The constructor builds one table for columns and one for rows,
 * and each add call enters a swap for two opposite directions. An entry names the direction, the
 * gap, the three other pieces and the index among them of the piece that moves, or -1 when the
 * piece at (0, 0) moves itself. Offsets and index have to be changed together.
 */
using Velmora.Game.Match3.Model;
using static Velmora.Game.Match3.Matching.Moves.PossibleTableBuilder;

namespace Velmora.Game.Match3.Matching.Moves;

/// <summary>Moves that complete a line of four.</summary>
public sealed class Match4Patterns
{
    /// <summary>Columns of four, which make the horizontal rocket.</summary>
    public readonly Dictionary<int, Dictionary<Directions, PossibleCombination>> horizontalPatterns;

    /// <summary>Rows of four, which make the vertical rocket.</summary>
    public readonly Dictionary<int, Dictionary<Directions, PossibleCombination>> verticalPatterns;

    public Match4Patterns()
    {
        horizontalPatterns = horizontalPatternsTable();
        verticalPatterns = verticalPatternsTable();
    }

    /// <summary>
    /// The UP entry is the DOWN entry after a half turn, (x, y) to (-x, -y), so (-1, 1) becomes (1,
    /// -1). A change to one needs the same change to the other.
    /// </summary>
    private static Dictionary<int, Dictionary<Directions, PossibleCombination>> horizontalPatternsTable()
    {
        var table = new Dictionary<int, Dictionary<Directions, PossibleCombination>>();
        // For DOWN, pieces stand at (0, 0), (0, 2) and (0, 3), and index 0, the piece at (-1, 1),
        // moves right into (0, 1).
        add(table, PossSearchType.Diagonal,
            (Directions.DOWN, (0, 1), [(-1, 1), (0, 2), (0, 3)], 0),
            (Directions.UP, (0, -1), [(1, -1), (0, -2), (0, -3)], 0));
        add(table, PossSearchType.Diagonal,
            (Directions.DOWN, (0, 1), [(1, 1), (0, 2), (0, 3)], 0),
            (Directions.UP, (0, -1), [(-1, -1), (0, -2), (0, -3)], 0));
        // The gap is two cells away, and the moving piece is second in the list, hence index 1:
        // (-1, 2) goes to (0, 2).
        add(table, PossSearchType.Diagonal,
            (Directions.DOWN, (0, 2), [(0, 1), (-1, 2), (0, 3)], 1),
            (Directions.UP, (0, -2), [(0, -1), (1, -2), (0, -3)], 1));
        add(table, PossSearchType.Diagonal,
            (Directions.DOWN, (0, 2), [(0, 1), (1, 2), (0, 3)], 1),
            (Directions.UP, (0, -2), [(0, -1), (-1, -2), (0, -3)], 1));
        // Here (0, 0) is an inner piece: for DOWN the column runs from -1 to 2 with the gap at 1.
        add(table, PossSearchType.Diagonal,
            (Directions.DOWN, (0, 1), [(-1, 1), (0, 2), (0, -1)], 0),
            (Directions.UP, (0, -1), [(1, -1), (0, -2), (0, 1)], 0));
        add(table, PossSearchType.Diagonal,
            (Directions.DOWN, (0, 1), [(1, 1), (0, 2), (0, -1)], 0),
            (Directions.UP, (0, -1), [(-1, -1), (0, -2), (0, 1)], 0));
        // The piece at (0, 0) leaves its own column, so the three others all stand in the next
        // one: for DOWN it moves to (1, 0) and completes rows -1 to 2.
        add(table, PossSearchType.Diagonal,
            (Directions.DOWN, (1, 0), [(1, -1), (1, 1), (1, 2)], -1),
            (Directions.UP, (-1, 0), [(-1, -1), (-1, 1), (-1, -2)], -1));
        add(table, PossSearchType.Diagonal,
            (Directions.DOWN, (-1, 0), [(-1, -1), (-1, 1), (-1, 2)], -1),
            (Directions.UP, (1, 0), [(1, -1), (1, 1), (1, -2)], -1));
        return table;
    }

    /// <summary>
    /// The column table after a quarter turn, (x, y) to (-y, x): DOWN becomes LEFT, UP becomes
    /// RIGHT, and the groups keep their order.
    /// </summary>
    private static Dictionary<int, Dictionary<Directions, PossibleCombination>> verticalPatternsTable()
    {
        var table = new Dictionary<int, Dictionary<Directions, PossibleCombination>>();
        add(table, PossSearchType.Diagonal,
            (Directions.LEFT, (-1, 0), [(-1, -1), (-2, 0), (-3, 0)], 0),
            (Directions.RIGHT, (1, 0), [(1, 1), (2, 0), (3, 0)], 0));
        add(table, PossSearchType.Diagonal,
            (Directions.LEFT, (-1, 0), [(-1, 1), (-2, 0), (-3, 0)], 0),
            (Directions.RIGHT, (1, 0), [(1, -1), (2, 0), (3, 0)], 0));
        add(table, PossSearchType.Diagonal,
            (Directions.LEFT, (-2, 0), [(-1, 0), (-2, -1), (-3, 0)], 1),
            (Directions.RIGHT, (2, 0), [(1, 0), (2, 1), (3, 0)], 1));
        add(table, PossSearchType.Diagonal,
            (Directions.LEFT, (-2, 0), [(-1, 0), (-2, 1), (-3, 0)], 1),
            (Directions.RIGHT, (2, 0), [(1, 0), (2, -1), (3, 0)], 1));
        add(table, PossSearchType.Diagonal,
            (Directions.LEFT, (-1, 0), [(-1, -1), (-2, 0), (1, 0)], 0),
            (Directions.RIGHT, (1, 0), [(1, 1), (2, 0), (-1, 0)], 0));
        add(table, PossSearchType.Diagonal,
            (Directions.LEFT, (-1, 0), [(-1, 1), (-2, 0), (1, 0)], 0),
            (Directions.RIGHT, (1, 0), [(1, -1), (2, 0), (-1, 0)], 0));
        // For LEFT, the piece at (0, 0) moves down to (0, 1) and completes columns -2 to 1 of that
        // row.
        add(table, PossSearchType.Diagonal,
            (Directions.LEFT, (0, 1), [(-1, 1), (1, 1), (-2, 1)], -1),
            (Directions.RIGHT, (0, -1), [(-1, -1), (1, -1), (2, -1)], -1));
        add(table, PossSearchType.Diagonal,
            (Directions.LEFT, (0, -1), [(-1, -1), (1, -1), (-2, -1)], -1),
            (Directions.RIGHT, (0, 1), [(-1, 1), (1, 1), (2, 1)], -1));
        return table;
    }
}
