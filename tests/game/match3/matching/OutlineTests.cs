/*
 * Checks the line drawn around the cells of a hint: OutlinePathBuilder walks around a set of
 * touching squares, and SmoothOutlinePathBuilder rounds the corners of that walk.
 */
using System.Numerics;
using Velmora.Engine;
using Velmora.Game.Match3.Matching.Hints.Outline;
using Xunit;

namespace Velmora.Tests.Game.Match3.Matching;

public class OutlineTests
{
    /// <summary>
    /// Comparing text also fixes the start and the direction: from the corner with the lowest x and
    /// y of the leftmost square, with y growing first. Points on straight stretches stay in, such
    /// as 6,6 between 4,6 and 8,6.
    /// </summary>
    [Theory]
    [InlineData("0,0", "-1,-1 -1,1 1,1 1,-1")]
    [InlineData("5,5 7,5 9,5 9,3 9,7 11,3 13,3", "4,4 4,6 6,6 8,6 8,8 10,8 10,6 10,4 12,4 14,4 14,2 12,2 10,2 8,2 8,4 6,4")]
    [InlineData("1,1 1,3 1,5 1,7 3,3", "0,0 0,2 0,4 0,6 0,8 2,8 2,6 2,4 4,4 4,2 2,2 2,0")]
    public void goesAroundTheCells(string cells, string expected) =>
        Assert.Equal(expected, string.Join(' ', new OutlinePathBuilder().buildPath(squares(cells)).Select(point => $"{point.X},{point.Y}")));

    [Theory]
    [InlineData("0,0")]
    [InlineData("0,0 2,0")]
    public void roundsItsFourCorners(string cells)
    {
        var path = new SmoothOutlinePathBuilder(new OutlinePathBuilder(), 0.2f).buildPath(squares(cells));

        // Four corners of seven points each; the seam between two squares adds none. The first
        // curve starts and ends 0.4 from (-1,-1), which is 0.2 of the side of 2. Its middle is
        // 0.25 * -0.6 + 0.5 * -1 + 0.25 * -1 = -0.9 on both axes, a quadratic curve; a circular
        // arc would pass at about -0.883 and miss the tolerance.
        Assert.Equal(28, path.Count);
        Assert.Equal(0, Vector2.Distance(new Vector2(-0.6f, -1), path[0]), 0.001);
        Assert.Equal(0, Vector2.Distance(new Vector2(-0.9f, -0.9f), path[3]), 0.001);
        Assert.Equal(0, Vector2.Distance(new Vector2(-1, -0.6f), path[6]), 0.001);
    }

    /// <summary>Squares with a side of 2, by their centres.</summary>
    private static List<Rect> squares(string centers) => [.. centers.Split(' ').Select(center =>
    {
        var numbers = center.Split(',');
        return new Rect(float.Parse(numbers[0]) - 1, float.Parse(numbers[1]) - 1, 2, 2);
    })];
}
