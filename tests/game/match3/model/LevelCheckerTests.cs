using Velmora.Game.Match3.Model;
using Velmora.Tools.Levels;
using Xunit;

namespace Velmora.Tests.Game.Match3.Model;

public class LevelCheckerTests
{
    [Theory]
    [InlineData("collect COOKIE 3", "c . c", "more than the field holds")]
    [InlineData("collect INGREDIENT_1 3", "i . i", "more than the field holds: 2")]
    [InlineData("collect PINK_GEM 3", ". . .", "colour that the level does not play with")]
    [InlineData("remove ICE", ". . .", "nothing on the field counts")]
    [InlineData("collect RED_GEM 3", "R R R", "match from the start")]
    [InlineData("collect RED_GEM 3", "# # #", "cells are free")]
    public void levelThatCannotBeWonIsNamed(string goal, string row, string fault)
    {
        var level = new LevelVO();
        LevelDrawing.read($"{goal}\n\n{row}\n. . .", level);

        Assert.Contains(LevelChecker.findFaults(1, level), found => found.Contains(fault));
    }
}
