/*
 * Builds the tables of swaps that CombinationSearcher lays over the field of a colour. The
 * constructor draws each swap as text, and shape turns the drawing into bit rows for the pieces
 * before and after it. PatternsProviderExtentions hands out one table by kind, while
 * getCombinations chains them all. Dots are not tested, so a smaller shape can fit where a larger
 * one does, and a caller that wants the strongest move has to try the kinds in order.
 */
namespace Velmora.Game.Match3.Matching.M3Core;

/// <summary>
/// The move shapes that the hint and no-move search knows. In a drawing X is a piece that stays, S the piece that moves,
/// D the cell it moves to, and a dot any cell. The order inside a table decides the order of results.
/// </summary>
public sealed class PatternsProvider
{
    /// <summary>Lines of three.</summary>
    public readonly List<CombinationPattern> M3Combinations;

    /// <summary>Rows of four.</summary>
    public readonly List<CombinationPattern> RocketHCombinations;

    /// <summary>Columns of four.</summary>
    public readonly List<CombinationPattern> RocketVCombinations;

    /// <summary>Squares of four.</summary>
    public readonly List<CombinationPattern> GliderCombinations;

    /// <summary>L and T shapes of five.</summary>
    public readonly List<CombinationPattern> BombCombinations;

    /// <summary>Lines of five.</summary>
    public readonly List<CombinationPattern> RainbowCombinations;

    public PatternsProvider()
    {
        // Six swaps enter a column from the side and six enter a row from above or below; in the
        // other four the piece slides along the line itself.
        M3Combinations =
        [
            shape("X.", "DS", "X."),
            shape(".X", ".X", "SD"),
            shape("SD", ".X", ".X"),
            shape(".X", "SD", ".X"),
            shape("X.", "X.", "DS"),
            shape("DS", "X.", "X."),
            shape("X", "X", "D", "S"),
            shape("S", "D", "X", "X"),
            shape(".S.", "XDX"),
            shape("XDX", ".S."),
            shape("S..", "DXX"),
            shape("DXX", "S.."),
            shape("XXD", "..S"),
            shape("..S", "XXD"),
            shape("XXDS"),
            shape("SDXX"),
        ];
        // The gap takes each of the four places in the row, entered first from above and then from
        // below.
        RocketHCombinations =
        [
            shape("S...", "DXXX"),
            shape(".S..", "XDXX"),
            shape("..S.", "XXDX"),
            shape("...S", "XXXD"),
            shape("DXXX", "S..."),
            shape("XDXX", ".S.."),
            shape("XXDX", "..S."),
            shape("XXXD", "...S"),
        ];
        RocketVCombinations =
        [
            shape("DS", "X.", "X.", "X."),
            shape("X.", "DS", "X.", "X."),
            shape("X.", "X.", "DS", "X."),
            shape("X.", "X.", "X.", "DS"),
            shape("SD", ".X", ".X", ".X"),
            shape(".X", "SD", ".X", ".X"),
            shape(".X", ".X", "SD", ".X"),
            shape(".X", ".X", ".X", "SD"),
        ];
        // Each corner of the square can be entered from its two outer sides, which makes eight
        // shapes.
        GliderCombinations =
        [
            shape("S.", "DX", "XX"),
            shape(".S", "XD", "XX"),
            shape("XX", "DX", "S."),
            shape("XX", "XD", ".S"),
            shape("XDS", "XX."),
            shape("XX.", "XDS"),
            shape("SDX", ".XX"),
            shape(".XX", "SDX"),
        ];
        // D is the cell where two lines of three meet. The first eight are L shapes, each corner
        // entered from its two outer sides; the last four are T shapes, entered from the side
        // without an arm.
        BombCombinations =
        [
            shape("..S", "XXD", "..X", "..X"),
            shape("SDXX", ".X..", ".X.."),
            shape("X..", "X..", "DXX", "S.."),
            shape("..X.", "..X.", "XXDS"),
            shape("S..", "DXX", "X..", "X.."),
            shape(".X..", ".X..", "SDXX"),
            shape("..X", "..X", "XXD", "..S"),
            shape("XXDS", "..X.", "..X."),
            shape(".S.", "XDX", ".X.", ".X."),
            shape(".X.", ".X.", "XDX", ".S."),
            shape(".X..", "SDXX", ".X.."),
            shape("..X.", "XXDS", "..X."),
        ];
        // D is always the middle: a gap elsewhere in a line of five would leave at least three
        // pieces in line before the swap.
        RainbowCombinations =
        [
            shape(".X", ".X", "SD", ".X", ".X"),
            shape("X.", "X.", "DS", "X.", "X."),
            shape("..S..", "XXDXX"),
            shape("XXDXX", "..S.."),
        ];
    }

    /// <summary>All shapes, the strongest kinds first.</summary>
    public IEnumerable<CombinationPattern> getCombinations() =>
        RainbowCombinations.Concat(BombCombinations).Concat(GliderCombinations)
            .Concat(RocketHCombinations).Concat(RocketVCombinations).Concat(M3Combinations);

    /// <summary>
    /// Needs rows of equal length, since the width is taken from the first, and one S next to one
    /// D, since the swap is read from the difference between the two results.
    /// </summary>
    private static CombinationPattern shape(params string[] rows)
    {
        var pattern = new int[rows.Length];
        var assembled = new int[rows.Length];
        for (var row = 0; row < rows.Length; row++)
            for (var column = 0; column < rows[row].Length; column++)
            {
                var mark = rows[row][column];
                // The leftmost letter is bit 0. ".S.", "XDX" gives 2, 5 before the swap and 0, 7
                // after it; their XOR is 2, 2, the two swapped cells.
                if (mark is 'X' or 'S')
                    pattern[row] |= 1 << column;
                if (mark is 'X' or 'D')
                    assembled[row] |= 1 << column;
            }
        return new CombinationPattern(rows[0].Length, pattern, assembled);
    }
}
