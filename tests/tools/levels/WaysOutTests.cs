using Velmora.Game.Match3.Model;
using Velmora.Tools.Levels;
using Xunit;

namespace Velmora.Tests.Tools.Levels;

public class WaysOutTests
{
    [Theory]
    [InlineData("i . .|. . .|u . u", "")]
    [InlineData("i i .|. . .|u . u", "(1,2)")]
    // Where no way out is drawn, the whole foot of the field is one.
    [InlineData("i i .|. . .|. . .", "")]
    // But nobody gets there over a gap, be it a clock or a bird from its perch.
    [InlineData("i . .|. . .|- . .|. . .", "(0,1)")]
    [InlineData("H . .|. . .|; . .|- . .|. . .", "(0,2)")]
    // Birds, and clocks from jars, also land beside the cells that are marked for them.
    [InlineData("H . . .|. . . .|. . - .|; ; ; ;", "(2,1)")]
    [InlineData("JR(1i) . . .|. . . .|. . - .|, , , ,", "(2,1)")]
    [InlineData("JR(1c) . . .|. . . .|. . - .|, , , ,", "")]
    // A generator never goes away, and feeds what is under it.
    [InlineData("H . . .|. . A .|. . . .|. . . .", "(2,0)")]
    [InlineData("H . A .|. . . .|. . . .|. - . .|. . . .", "(1,2)")]
    // Through a portal, and past a box under which pieces slide in from the side.
    [InlineData("i . .|[1 . .|- ]1 .|- . u", "(1,3)")]
    [InlineData("i . .|. # .|. . .|u . u", "(1,3)")]
    public void findsWhereAClockWouldEndBesideTheWaysOutAndOpensThem(string field, string missing)
    {
        var level = new LevelVO();
        LevelDrawing.read("moves 20\ncolors 4\ncomplexity easy\ncollect INGREDIENT_1 1\n\n" + field.Replace('|', '\n') + "\n", level);

        Assert.Equal(missing, string.Join(" ", WaysOut.findMissing(level).Select(static cell => $"({cell.x},{cell.y})")));
        WaysOut.complete(level);
        Assert.Empty(WaysOut.findMissing(level));
    }
}
