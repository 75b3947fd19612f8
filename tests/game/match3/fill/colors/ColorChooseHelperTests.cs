/*
 * Checks which colours a new piece may take, given the pieces around it. Each test sketches a
 * small field in which '?' marks the new piece; create turns it into a model and a position, and
 * the tests then read either the colours drawn or the exclusions that the helper has recorded.
 * Exclusions stay in the helper between calls, so choose clears them before each draw.
 */
using Velmora.Game.Match3.Fill.Colors;
using Velmora.Game.Match3.Model;
using Velmora.Tests.Game.Match3.Model;
using Xunit;

namespace Velmora.Tests.Game.Match3.Fill.Colors;

public class ColorChooseHelperTests
{
    [Theory]
    // Lines, whether the new piece stands at their end or in their middle.
    [InlineData("bbb/RR?/bbb", ExcludeColorReason.Match3)]
    [InlineData("bbb/R?R/bbb", ExcludeColorReason.Match3)]
    [InlineData("bRb/bRb/b?b", ExcludeColorReason.Match3)]
    // One swap away from a line: beside it, behind a gap, and around the corner.
    [InlineData("Rbb/bR?/bbb", ExcludeColorReason.PotentialCombination)]
    [InlineData("bbbb/RRb?/bbbb", ExcludeColorReason.PotentialCombination)]
    [InlineData("Rb/b?/Rb", ExcludeColorReason.PotentialCombination)]
    // A square, unless it holds something else.
    [InlineData("bbb/R?b/RRb", ExcludeColorReason.PotentialCombination)]
    [InlineData("bbb/R?b/Rbb", ExcludeColorReason.DontKnow)]
    [InlineData("bbb/b?b/bbR", ExcludeColorReason.DontKnow)]
    public void avoidsAColourThatMatchesOrBringsAMove(string field, ExcludeColorReason expected)
    {
        var (colors, position) = create(field);

        // Sixty draws collect the colours that can come up: all six, or five when red is excluded.
        // The reason checked below is that of the last draw.
        var chosen = Enumerable.Range(0, 60).Select(_ => choose(colors, position)).ToHashSet();

        Assert.Equal(expected, colors.excludedColors.getExcludeReason(GemColors.RED));
        Assert.Equal(expected == ExcludeColorReason.DontKnow ? 6 : 5, chosen.Count);
        Assert.Equal(expected == ExcludeColorReason.DontKnow, chosen.Contains(GemColors.RED));
    }

    /// <summary>
    /// Red would complete RR?, while yellow and blue would each need one swap, up or down into the
    /// gap between two of their own. With three colours nothing is left, so the colours that only
    /// bring a move are allowed again and red stays out.
    /// </summary>
    [Fact]
    public void whereEveryColourBringsAMoveNoneCompletesALine()
    {
        var (colors, position) = create("bYbY/RR?b/bBbB", 3);

        var chosen = Enumerable.Range(0, 60).Select(_ => choose(colors, position)).ToHashSet();

        // Clearing the exclusions does not reset this counter, which rises by one with each draw.
        Assert.Equal(60, colors.excludedByColorCount);
        Assert.Equal([GemColors.YELLOW, GemColors.BLUE], chosen.Order());
    }

    [Fact]
    public void colorsCanBeAllowedAgain()
    {
        var (colors, position) = create("bGb/RR?/bGb", 4);
        colors.getPossibleColorByNoCombinationCheck(position);
        // Red is already excluded by the line RR?; this adds green, which stands above and below
        // (1, 1).
        colors.getExcludeColorsByExisitingCombinations((1, 1), [(1, 0), (1, 2)]);
        Assert.Equal([GemColors.YELLOW, GemColors.BLUE], colors.correctColorRange(4));

        colors.removeMatch3ExcludedColors();

        // Only red returns, because green was not excluded for completing a line at the new piece.
        Assert.Equal([GemColors.RED, GemColors.YELLOW, GemColors.BLUE], colors.correctColorRange(4));
        // This list heeds the colour limit but not the exclusions: green is in it although it is
        // still excluded.
        Assert.Equal([GemColors.RED, GemColors.YELLOW, GemColors.GREEN], colors.getAvailableColorsExcept(GemColors.BLUE));
    }

    [Fact]
    public void neighboursCanBeLeftOutOfAccount()
    {
        var (colors, position) = create("Rbb/bR?/bbb");

        // Without the red piece at (1, 1) only the one in the corner is left, too few for a move.
        colors.getExcludeColorByNoCombinationCheck(position, [position - (1, 0), position - (1, 1)]);

        Assert.Equal(0, colors.excludedColors.count);
    }

    private static GemColors choose(ColorChooseHelper colors, GridPosition position)
    {
        colors.excludedColors.clear();
        return colors.getPossibleColorByNoCombinationCheck(position);
    }

    /// <summary>'?' is the place of the new piece.</summary>
    private static (ColorChooseHelper colors, GridPosition position) create(string field, int colorLimit = 6)
    {
        var rows = field.Split('/');
        var row = Array.FindIndex(rows, row => row.Contains('?'));
        var model = FieldSketch.build(field.Replace('?', '.').Split('/'));
        model.colorLimit = colorLimit;
        // The column of '?' is x and its row is y, counted from the top left.
        return (new ColorChooseHelper(model), (rows[row].IndexOf('?'), row));
    }
}
