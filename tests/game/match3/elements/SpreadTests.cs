/*
 * Tests what spreads over the field: carpet, which bonuses, matches and boosters take along, oil
 * and wallpaper, which grow after quiet moves, and the grass that a bush leaves behind. Levels are
 * mostly a single row, so the expected result can be written as one string with a character for
 * each cell: a dot for none, or the number of layers. Rockets at the far end, cut off by gaps,
 * serve as moves that do not touch the row. The tests differ in whether they wait for rest between
 * moves, since spreading happens at the end of a turn.
 */
using Velmora.Game.Match3.Boosters;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;
using Xunit;
using static Velmora.Game.Match3.Model.CellModifierTypes;

namespace Velmora.Tests.Game.Match3.Elements;

public class SpreadTests
{
    /// <summary>The rocket of the first row goes off; the row below holds what pieces would not match with.</summary>
    [Theory]
    [InlineData("Ch R Y B G", "11111")]
    [InlineData("h R CY B G", "..111")]
    [InlineData("G B CY R h", "111..")]
    [InlineData("h R C#2 B G", "..1..")]
    [InlineData("Ch # n Y~ G", "1...1")]
    [InlineData("Ch =2R =Y B+ G+2", "1.11.")]
    [InlineData("h R CY+ B G", "..111")]
    [InlineData("Ch R \"2Y B G", "11.11")]
    public void aRocketTakesTheCarpetAlongPastWhatStopsIt(string row, string carpet)
    {
        var level = new DrawnLevel("remove CARPET", row);
        var before = level.count(cell => cell.hasCarpet());
        var told = 0;
        level.controller.changeLevelTargetBySomeEvent += (_, _) => told++;

        level.tap(Array.FindIndex(row.Split(' '), word => word.EndsWith('h')), 0);
        level.run(0.45);

        Assert.Equal([carpet], level.map(CARPET));
        // Each new cell counts for the goal and is told once: from "Ch R Y B G" to "11111" that
        // makes 4.
        Assert.Equal((carpet.Count('1') - before, carpet.Count('1') - before), (level.goal.currentCount, told));
    }

    [Theory]
    [InlineData("CR R Y R", "111.")]
    [InlineData("R R Y CR", "...1")]
    [InlineData("CR =R Y R", "111.")]
    [InlineData("CR+2 R Y R", "1...")]
    [InlineData("R B Y Cv", "..11")]
    public void aMatchOnCarpetCarpetsItsCellsAndOnlyABonusCarriesItInASwap(string row, string carpet)
    {
        var level = new DrawnLevel("", row);
        // The swipe brings the piece of column 3 to column 2. In the first row that makes three
        // reds on a floor with one carpet, so all three get it. In the second the carpet lies
        // under the gem that leaves and stays behind. The rocket in the last row carries it over
        // to column 2.
        level.swipe(3, 0, (-1, 0));
        level.run(0.35);
        Assert.Equal([carpet], level.map(CARPET));
    }

    [Fact]
    public void aPieOnABareFloorSpreadsNoCarpet()
    {
        var level = new DrawnLevel("", "D - CR Y B - v");
        level.matchBeside(0, 0, GemColors.RED);
        level.wake();
        level.run(1.2);
        // The wave crosses the carpet at 2 but takes up none of it, as the pie itself stood on a
        // bare floor.
        Assert.Equal(["..1...."], level.map(CARPET));
    }

    [Fact]
    public void carpetUnderABoxSpreadsAgainOnceTheBoxIsGone()
    {
        var level = new DrawnLevel("", "h Y C#2 B G", "v - - - -");
        level.tap(0, 0);
        level.rest();
        // The box covers the carpet, so the rocket cannot take it along.
        Assert.Equal("..1..", level.map(CARPET)[0]);

        // The box is taken away by hand, so that only the carpet beneath can make the difference
        // for the second rocket.
        level[2, 0].removeModifier(WOOD_BOX);
        level.wake();
        level.rest();
        level.fire(0, 0, BonusTypes.ROCKET_H);
        Assert.Equal("111", level.map(CARPET)[0][2..5]);
    }

    /// <summary>
    /// The train runs along the row of its cell and the fireworks along its column. The carpet also
    /// reaches the cells before the one on which it lay, so the direction of the run does not
    /// matter.
    /// </summary>
    [Theory]
    [InlineData(InGameBoosterTypes.TRAIN, "...", "111", "...")]
    [InlineData(InGameBoosterTypes.FIREWORKS, ".1.", ".1.", ".1.")]
    public void boostersThatRunOverCarpetTakeItAlong(InGameBoosterTypes booster, params string[] carpet)
    {
        var level = new DrawnLevel("", "R Y B", "Y CB G", "G R v");
        level.controller.activateBooster(booster, level[1, 1], null);
        level.run(0.5);
        Assert.Equal(carpet, level.map(CARPET));
    }

    [Fact]
    public void theLastCarpetOfTheLastMoveWinsTheLevel()
    {
        var description = DrawnLevel.describe("moves 1; remove CARPET", "CD R Y", "h B G");
        // Only the carpet goal stays, so nothing else can hold up the win.
        description.LT = description.LT![..1];
        var level = new DrawnLevel(description);
        level.swipe(0, 1, (1, 0));
        // The swap has used up the only move. The pie on carpet bursts afterwards, and the carpet
        // its wave lays has to win before the level is given up.
        level.controller.levelModel.getCell(0, 0)!.tryToDamage(GemColors.RED, EntityExplosionTypes.COMBINATION, true);
        level.run(6);
        Assert.True(level.controller.isLevelCompleted);
    }

    /// <summary>Two moves far from the layer, one right after the other.</summary>
    [Theory]
    [InlineData(OIL, "OR> Y+ c B G", "111..")]
    [InlineData(OIL, "OR Yw B G R", "1....")]
    [InlineData(OIL, "R OY ,;B G R", "11...")]
    [InlineData(OIL, "=R OY uB #2 R", ".11..")]
    [InlineData(WALLPAPER, "b W R Y G", ".111.")]
    [InlineData(WALLPAPER, "b W> R Y G", "11...")]
    [InlineData(WALLPAPER, "R~ W c Y G", ".1...")]
    public void aLayerTakesACellForEachMoveThatLeftItAlone(CellModifierTypes type, string row, string spread)
    {
        // Both taps come before the first rest, so two moves have to be made good. The layer
        // starts with one cell and can reach three, as in "111..". Oil passes the wall in its
        // first row, while wallpaper is stopped by the one in "b W> R Y G". The bomb is taken only
        // there, where no gem is within reach.
        var level = new DrawnLevel($"remove {type}", row + " - v - v - v");
        level.tap(6, 0);
        level.tap(8, 0);
        level.rest();

        Assert.Equal(spread, level.map(type)[0][..5]);
        // The goal grows with the layer, so it asks for each cell that has been taken.
        Assert.Equal(spread.Count('1'), level.goal.getTargetCount());
        // Wallpaper takes the piece away with the cell, whereas oil leaves it in place.
        Assert.Equal(0, level.count(cell => cell.hasModifier(WALLPAPER) && cell.hasEntity()));
    }

    [Theory]
    [InlineData(OIL, "OR Y B G M")]
    [InlineData(WALLPAPER, "W Y B G M")]
    public void eachQuietMoveCountsForOneTurnOnly(CellModifierTypes type, string row)
    {
        var level = new DrawnLevel($"remove {type}", row + " - v - v - v");
        level.tap(6, 0);
        level.rest();
        level.tap(8, 0);
        level.rest();
        // One cell at the start and one for each of two moves make three; a move that was counted
        // again in the next turn would give more.
        Assert.Equal("111..", level.map(type)[0][..5]);
    }

    [Theory]
    [InlineData(OIL, "OR Y B G M")]
    [InlineData(WALLPAPER, "W Y B G M")]
    public void aBoosterLetsNothingSpreadUntilTheNextMoveHasEnded(CellModifierTypes type, string row)
    {
        var level = new DrawnLevel($"remove {type}", row + " - v - R - v");
        level.tap(6, 0);
        level.controller.activateBooster(InGameBoosterTypes.HAMMER, level[8, 0], null);
        level.rest();
        // The tap alone would have let the layer grow. The hammer puts that off, although the
        // field has come to rest.
        Assert.Equal("1....", level.map(type)[0][..5]);

        level.tap(10, 0);
        level.rest();
        // The next move brings two cells at once, its own and the one that was held back.
        Assert.Equal("111..", level.map(type)[0][..5]);
    }

    /// <summary>Nothing spreads at the end of the turn after a reshuffle; here that turn never came.</summary>
    [Theory]
    [InlineData(OIL, "OR Y B G M")]
    [InlineData(WALLPAPER, "W Y B G M")]
    public void aLevelPlayedAgainAfterAReshuffleInVainSpreadsFromItsFirstMove(CellModifierTypes type, string row)
    {
        var level = new DrawnLevel($"remove {type}", row + " - v");
        level.tap(6, 0);
        level.rest();
        // Once the rocket has gone no move is left, and a reshuffle cannot make one, so the level
        // ends.
        Assert.Equal(SessionStatus.FAIL, level.controller.currentStatus);

        level.controller.restartLevelHandler();
        level.tap(6, 0);
        level.rest();

        // One move gives one new cell. A hold left over from the reshuffle would have kept the
        // layer at "1....".
        Assert.Equal("11...", level.map(type)[0][..5]);
    }

    [Fact]
    public void aMoveThatHitsOilHoldsItBackAndWallpaperTakesCarpetOffItsGoal()
    {
        var level = new DrawnLevel("remove CARPET", "Ov OR Y - W CB - g");
        level.tap(0, 0);
        level.rest();

        // The rocket takes the oil on its own cell, and that counts as a hit, so the other oil
        // stays put. The wallpaper was not touched and grows onto the cell with the carpet.
        Assert.Equal((".1......", "....11..", "........"), (level.map(OIL)[0], level.map(WALLPAPER)[0], level.map(CARPET)[0]));
        // The lost carpet is taken off the goal again, which is how its count gets below zero.
        Assert.Equal(-1, level.goal.currentCount);
    }

    [Fact]
    public void wallpaperThatIsHitHoldsItsCellForAMoment()
    {
        var level = new DrawnLevel("remove WALLPAPER", "W - v");
        level.matchBeside(0, 0, GemColors.RED);
        level.wake();
        level.run(0.15);
        // The wallpaper has gone at once, but the cell stays empty for a while, and a piece is in
        // it by 0.4.
        Assert.Equal((false, false), (level[0, 0].hasModifier(WALLPAPER), level[0, 0].hasEntity()));
        level.run(0.25);
        Assert.True(level[0, 0].hasEntity());
    }

    [Fact]
    public void aBushLeavesGrassAroundItselfThatItsOwnBlastSpares()
    {
        var level = new DrawnLevel("remove GRASS; remove CAT_BUSH",
            "\" =  #2 .  .",
            ". F(2) . F3 .",
            "! .  .  .  .",
            ". .  -  .  h");
        level[2, 2].tryToDamage(GemColors.NONE, EntityExplosionTypes.BOMB, false);
        level[1, 2].tryToDamage(GemColors.NONE, EntityExplosionTypes.BOMB, false);

        // The bush lays two layers on its own cells and around them. The old layer at (0, 0) is
        // not raised, and the parquet at (1, 0) and the other bush get none.
        Assert.Equal(["1.22.", "222..", ".22..", "22.2."], level.map(GRASS));
        // Ten cells with 2 layers and one with 1 make the 21 that the grass goal now asks for.
        Assert.Equal((21, 1), (level.goal.getTargetCount(), level.model.targets!.levelTargets[1].currentCount));
        level.model.setCellsReadyForDamage();
        Assert.False(level[1, 1].isCellDamaged());

        level.run(0.9);
        // New grass ignores blasts for about a second, still at 0.9 but no longer at 1.1. The cell
        // with the box is not spared.
        Assert.Equal((true, false), (level[3, 0].isIgnoreDamage(), level[2, 0].isIgnoreDamage()));
        level.run(0.2);
        Assert.False(level[3, 0].isIgnoreDamage());
    }

    /// <summary>For a second no blast mows the fresh grass, on which the first of the two stands.</summary>
    [Theory]
    [InlineData("h v")]
    [InlineData("b h")]
    [InlineData("b b")]
    public void aPairThatIsSwappedOnFreshGrassLeavesNothingBehind(string pair)
    {
        var level = new DrawnLevel("remove CAT_BUSH", $"F(1) . {pair} Y B", ". . G B Y G", "R Y B G R Y");
        level.matchBeside(0, 0, GemColors.RED);
        level.wake();
        level.run(0.1);
        // The first of the pair has to stand on new grass when it is swapped, so the swipe follows
        // before that grass can be mown.
        Assert.True(level[2, 0].hasGrass());

        level.swipe(2, 0, (1, 0));
        level.rest();

        // A bonus that stayed behind as a spent piece would be of type NONE, so an entity that is
        // merely present is not enough.
        Assert.All(level.model.getAllCells(), static cell => Assert.True(cell.entity is { entityType: not EntityTypes.NONE }));
    }
}
