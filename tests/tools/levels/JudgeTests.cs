using Velmora.Game.Match3.Model;
using Velmora.Tools.Bot;
using Velmora.Tools.Levels;
using Velmora.Tools.Levels.Composing;
using Xunit;

namespace Velmora.Tests.Tools.Levels;

public class JudgeTests
{
    private const int GAMES = 20;

    private readonly LevelRun _run = new();

    /// <summary>What the cellar loses doesn't come back before its roof is open.</summary>
    [Theory]
    [InlineData("#3 #3 #3 #3 #3 #3 #3 #3", true)]
    [InlineData(". . . # # . . .", false)]
    public void aFieldWhoseCellsRunEmptyIsRefused(string roof, bool isRefused)
    {
        var trial = new Trial(_run, 200, read($"""
            moves 24
            colors 4
            remove WOOD_BOX
            collect RED_GEM 35

            . . . . . . . .
            . . . . . . . .
            . . . . . . . .
            {roof}
            . . . . . . . .
            . . . . . . . .
            . . . . . . . .
            . . . . . . . .
            """), GAMES);

        Assert.Equal(isRefused, Judge.findRefusal(trial, new Band("any", 0, 50, 100), 24) == "cells run empty");
    }

    [Theory]
    [InlineData("collect RED_GEM 30\ncollect BLUE_GEM 30", 24, null)]
    [InlineData("collect RED_GEM 3\ncollect BLUE_GEM 35", 24, "one goal ends long before the other")]
    [InlineData("collect RED_GEM 30\ncollect BLUE_GEM 30", 35, "it takes 35 moves")]
    [InlineData("collect RED_GEM 2\ncollect BLUE_GEM 2", 15, "it takes 15 moves")]
    public void aLevelIsRefusedForWhatIsWrongWithIt(string goals, int moves, string? refusal) =>
        Assert.Equal(refusal, Judge.findRefusal(new Trial(_run, 200, read($"""
            moves 24
            colors 4
            {goals}

            . . . . . . . .
            . . . . . . . .
            . . . . . . . .
            . . . . . . . .
            . . . . . . . .
            . . . . . . . .
            . . . . . . . .
            """), GAMES), new Band("any", 0, 50, 100), moves));

    [Theory]
    [InlineData("collect RED_GEM 3", ". . . . . . . .", 16, "luck decides")]
    [InlineData("remove WOOD_BOX", "#3 #3 #3 #3 #3 #3 #3 #3", 30, "nothing happens at first")]
    [InlineData("remove WOOD_BOX", "# # # # # # # #", 24, null)]
    public void aLevelIsRefusedForHowItGoesAlong(string goal, string lowest, int moves, string? refusal) =>
        Assert.Equal(refusal, Judge.findRefusal(new Trial(_run, 200, read($"""
            moves 24
            colors 5
            {goal}

            . . . . . . . .
            . . . . . . . .
            . . . . . . . .
            . . . . . . . .
            . . . . . . . .
            {lowest}
            """), GAMES), new Band("any", 0, 50, 100), moves));

    [Theory]
    [InlineData("collect RED_GEM 10", true)]
    [InlineData("collect RED_GEM 60", false)]
    public void aLevelThatPlaysItselfIsFound(string goal, bool playsItself) =>
        Assert.Equal(playsItself, Judge.playsItself(_run, 200, read($"""
            moves 20
            colors 4
            {goal}

            . . . . . . .
            . . . . . . .
            . . . . . . .
            . . . . . . .
            . . . . . . .
            . . . . . . .
            """)));

    [Theory]
    [InlineData("+ + + + +", "+ + + + +", "+ + + + +", 3)]
    [InlineData("W W W W W", "W W . W W", "W W W W W", 0)]
    [InlineData("+ . + . +", ". + . + .", "+ . + . +", 0)]
    public void matsOfChainsAndWallpaperAreFound(string first, string second, string third, int buried) =>
        Assert.Equal(buried, Candidate.countBuried(read($"moves 20\ncolors 4\ncollect RED_GEM 10\n\n. . . . .\n{first}\n{second}\n{third}\n. . . . .")));

    private static LevelVO read(string drawing)
    {
        var level = new LevelVO();
        LevelDrawing.read(drawing, level);
        return level;
    }
}
