/*
 * Checks that pinwheels, the gems of colour MULTICOLOR, are not lost to other elements while a
 * goal collects them. Each test lets something loose that takes or replaces a gem, such as
 * wallpaper, a flying piece, a bought bonus or the dice. Most then call assertNoneIsLost, which
 * compares the pinwheels on the field with the number the goal still asks for.
 */
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;
using Xunit;
using static Velmora.Game.Match3.Model.CellModifierTypes;

namespace Velmora.Tests.Game.Match3.Elements;

/// <summary>No new pinwheels come. So while a goal asks for them, each one is either still there or has counted.</summary>
public class PinwheelTests
{
    private const string ALL_OF_TWO = "collect MULTICOLOR_GEM 2";

    [Theory]
    [InlineData(ALL_OF_TWO, "1..")]
    [InlineData("collect MULTICOLOR_GEM 0", "111")]
    [InlineData("", "111")]
    public void wallpaperStopsAtThoseThatAGoalCollects(string goal, string wallpaper)
    {
        var level = new DrawnLevel(goal, "W * * - v - v - v");
        level.tap(4, 0);
        level.tap(6, 0);
        level.rest();
        // Two quiet moves let the wallpaper take two cells, and both neighbours are pinwheels. It
        // takes them only if the goal does not ask for any, which is also so for a goal of 0.
        Assert.Equal(wallpaper, level.map(WALLPAPER)[0][..3]);
    }

    /// <summary>The only other gems come where the jar or the house has stood.</summary>
    [Theory]
    [InlineData("LR(b) - * - * - v", EntityTypes.BONUS, 2)]
    [InlineData("JR(1n) - * - * - v", EntityTypes.NUT, 1)]
    [InlineData("JR(1R) - * - * - v", EntityTypes.GEM, 3)]
    [InlineData("H . - * - * - v", EntityTypes.INGREDIENT, 3)]
    public void whatFliesWaitsForAnotherGem(string row, EntityTypes brought, int count)
    {
        var level = new DrawnLevel(ALL_OF_TWO, row, row[0] == 'H' ? ". ." : "-");
        level.matchBeside(0, 0, GemColors.RED);
        level.wake();
        level.rest();

        assertNoneIsLost(level, 2);
        // The count includes what was there before: the bonuses are the new bomb and the rocket at
        // the end, and the gems are the two pinwheels and the red one from the jar.
        Assert.Equal(count, level.count(cell => cell.entity?.entityType == brought));
    }

    /// <summary>A match or a blast can leave pinwheels where something is flying to.</summary>
    [Fact]
    public void whatFindsAPinwheelWhereItsGemWasFliesOn()
    {
        var level = new DrawnLevel(ALL_OF_TWO, "JR(1n) - Y - * - v");
        level.matchBeside(0, 0, GemColors.RED);
        level.wake();
        level.run(0.15);
        // The nut is on its way now. Its target may be this gem, which turns into a pinwheel in
        // flight, so the nut has to find another place.
        level[2, 0].entity!.subtype = (int)GemColors.MULTICOLOR;
        level.run(4);
        level.tap(6, 0);
        level.rest();

        assertNoneIsLost(level, 2);
        Assert.Equal(1, level.count(static cell => cell.hasNut()));
    }

    /// <summary>They have been paid for.</summary>
    [Theory]
    [InlineData(1, 2)]
    [InlineData(2, 1)]
    [InlineData(3, 0)]
    public void bonusesOfBoughtMovesComeEvenIfAPinwheelHasToCountForThem(int bonuses, int left)
    {
        var level = new DrawnLevel(ALL_OF_TWO, "* - Y - *");
        level.controller.commandRunner.runCommand(CommandKinds.END_GAME_BOOSTS, Enumerable.Repeat(BonusTypes.BOMB, bonuses).ToArray());

        // The yellow gem is used before the pinwheels. With two bombs one pinwheel has to go, with
        // three both, and each one that goes counts for the goal, so the goal asks for 1 and then
        // 0.
        Assert.Equal(bonuses, level.count(static cell => cell.hasBonus()));
        assertNoneIsLost(level, left);
    }

    [Fact]
    public void aBonusOfBoughtMovesThatTakesTheLastPinwheelWins()
    {
        var description = DrawnLevel.describe("collect MULTICOLOR_GEM 1", "* - n - n");
        // Only the first goal is kept, so that the pinwheel alone decides whether the level is
        // won.
        description.LT = description.LT![..1];
        var level = new DrawnLevel(description);
        level.controller.onAddMoves();
        // The nuts are no gems, so the bomb can only take the pinwheel, which completes the goal
        // without any further move.
        level.controller.commandRunner.runCommand(CommandKinds.END_GAME_BOOSTS, [BonusTypes.BOMB]);
        level.run(6);
        Assert.True(level.controller.isLevelCompleted);
    }

    [Fact]
    public void theDiceTurnsAnotherGemIntoItsBomb()
    {
        for (var row = 0; row < 5; row++)
        {
            // The yellow gem moves through the three places from round to round, so a dice that
            // took the same place each time would hit a pinwheel.
            var level = new DrawnLevel(ALL_OF_TWO, string.Join(" - ", Enumerable.Range(0, 3).Select(i => i == row % 3 ? "Y" : "*")));
            level.controller.commandRunner.runCommand(CommandKinds.USE_DICE);
            level.run(2);
            Assert.Equal(1, level.count(static cell => cell.hasBonus()));
            assertNoneIsLost(level, 2);
        }
    }

    [Theory]
    [InlineData("r b - * - * - n")]
    [InlineData("r v - * - * - n")]
    [InlineData("r g - * - * - n")]
    public void aRainbowWithABonusCountsThem(string row)
    {
        var level = new DrawnLevel(ALL_OF_TWO, row);
        level.swipe(0, 0, (1, 0));
        level.rest();
        // The rainbow and its partner take both pinwheels, and since both count, none is left and
        // the goal asks for none.
        assertNoneIsLost(level, 0);
    }

    /// <summary>
    /// Both numbers must equal left: a pinwheel that vanished without counting would make the first
    /// smaller than the second, and one that counted but stayed would make it larger.
    /// </summary>
    private static void assertNoneIsLost(DrawnLevel level, int left) => Assert.Equal((left, left),
        (level.count(static cell => cell.entity is { } entity && entity.isCurrentColor(GemColors.MULTICOLOR)), level.goal.getTargetCount()));
}
