/*
 * Plays small levels drawn as text and checks coloured walls, chests and keys once the pieces
 * settle. A tap on the bonus at the left sets things going, and the tests then read cells, maps
 * and counters.
 */
using Velmora.Game.Match3.Model;
using Xunit;
using static Velmora.Game.Match3.Model.CellModifierTypes;

namespace Velmora.Tests.Game.Match3.Elements;

public class WallAndChestTests
{
    [Fact]
    public void everyTrellisCountsTheGemsOfItsColourAndOpensWithinTheTurn()
    {
        var level = new DrawnLevel("", "h R qR Y R - ZR2(1x2)b - ZR3(1x1)B - ZG1(1x1)", "- - - - - - . - - - -");
        level.tap(0, 0);
        level.run(0.4);
        Assert.Equal(2, level[6, 0].getModifierByType(COLORED_WALL)!.gemsMissing);

        level.rest();

        // The wall at 6 0, which still missed 2 after 0.4 seconds, is gone, and the bomb from
        // under it lies unexploded one row lower.
        Assert.Equal(["........1.1", "..........."], level.map(COLORED_WALL));
        Assert.Equal(1, level[8, 0].getModifierByType(COLORED_WALL)!.gemsMissing);
        Assert.True(level[6, 1].hasBonusOfType(BonusTypes.BOMB));
    }

    [Fact]
    public void aTrellisThatStillStandsAtTheWinStaysShut()
    {
        var description = DrawnLevel.describe("moves 4; colors 3; collect BLUE_GEM 1", "h B - ZR1(1x1)Y", "R Y R -", "Y R Y -");
        description.LT = description.LT![..1];
        var level = new DrawnLevel(description);
        var reds = 0;
        level.model.onCellDamaged += (_, data) => reds += data.gemColor == GemColors.RED ? 1 : 0;

        level.tap(0, 0);
        level.run(12);

        // The red count matters: unless red gems were hit, a standing wall would prove nothing.
        Assert.Equal((true, true, true), (level.controller.isLevelCompleted, reds > 0, level[3, 0].hasColoredWall()));
    }

    [Fact]
    public void aRainbowBesideNothingButWalledGemsIsNoMove()
    {
        var level = new DrawnLevel("", "r ZR9(1x1)B");
        Assert.False(level.controller.commandFlowController.searchMatchesCommandTest());
    }

    [Fact]
    public void aKeyOpensTheChestThatItComesToRestOnAndTheNextKeyIsKept()
    {
        var level = new DrawnLevel("",
            "k    - k+   - k_   - k",
            "k    - E(8) - E(9) - E(0)",
            "h    - -    - -    - -",
            "E(7) - -    - g    - -");
        level.tap(0, 2);
        level.rest();

        Assert.Equal([7], level.controller.levelHistory.chestRewards);
        // Five keys less two opened chests leaves three. The chest drawn with 0 opens too, but
        // adds no reward.
        Assert.Equal([".......", "..1.1..", ".......", "......."], level.map(CHEST));
        Assert.Equal((true, 3), (level[0, 3].hasKey(), level.count(cell => cell.hasKey())));
    }
}
