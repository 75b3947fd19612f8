/*
 * Tests statues that lie hidden under covers, and special items made of tiles, on levels drawn as
 * text with row 0 at the top. Hits are given step by step and the level is run on after them,
 * because collecting depends on what has already gone. Some covers are changed by hand between two
 * hits, so that a single blast decides the outcome.
 */
using Velmora.Game.Match3.Model;
using Xunit;
using static Velmora.Game.Match3.Model.CellModifierTypes;

namespace Velmora.Tests.Game.Match3.Elements;

public class HiddenItemTests
{
    [Fact]
    public void aStatueComesOutWithItsLastCoverWhateverElseTheFieldHides()
    {
        var level = new DrawnLevel("remove HIDDEN_STATUE",
            "XT T T . .       .  .",
            "T  T T . .       .  .",
            "T  T T . .       .  .",
            "-  - - h S(2x2)= =u S(1x2)=",
            "-  - - - @       =2 =");
        var flown = new List<GridPosition>();
        level.model.onTargetCollect += (cell, _, _) => flown.Add(cell.positionInModel);
        level[4, 4].removeModifier(STONE);
        level.tap(3, 3);
        level.rest();
        // The rocket ran along row 3, but parquet still lies in row 4, at (5, 4) on the wide
        // statue and at (6, 4) on the narrow one. So neither may fly, although the stone at (4, 4)
        // has gone.
        Assert.Empty(flown);

        level[5, 4].setModifierHp(PARQUET, 1);
        level[6, 4].setModifierHp(PARQUET, 1);
        level.fire(4, 4, BonusTypes.ROCKET_H);

        Assert.Equal([(4, 3), (6, 3)], flown);
        Assert.Equal((2, 2), (level.goal.currentCount, level.goal.limitCount));
        Assert.Equal(0, level.count(cell => cell.hasModifier(HIDDEN_STATUE)));
        Assert.Equal(9, level.count(cell => cell.hasModifier(SPECIAL_ITEM)));
    }

    [Fact]
    public void theMiddleTileWaitsForAllOthers()
    {
        var level = new DrawnLevel("remove SPECIAL_ITEM",
            "X T . - R",
            ". T . - R",
            ". . . - B",
            "- - - - R",
            "- - - - v");
        level.swipe(4, 3, (0, -1));
        level.run(1);
        // Two tiles are left and the match in column 4 touches neither, so both stay; a single one
        // would have gone, as the next test shows.
        Assert.Equal([".1...", ".1..."], level.map(SPECIAL_ITEM_TILE)[..2]);
    }

    [Fact]
    public void theLastTileOfASpecialItemFeelsAnyMatchAndPiecesTakeTheItemsPlace()
    {
        var level = new DrawnLevel("remove SPECIAL_ITEM",
            "X . . - R",
            ". T . - R",
            ". . . - B",
            "- - - - R");
        Assert.Equal(1, level.goal.limitCount);

        level.swipe(4, 3, (0, -1));
        level.rest();

        Assert.True(level.goal.isCompleted);
        Assert.Equal(0, level.count(cell => cell.hasAnyModifier() || cell.entity == null));
    }
}
