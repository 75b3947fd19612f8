/*
 * Tests pies, which are eaten slice by slice and then send a wave over the field, and bomb pies,
 * which burst one at a time. Matches are made directly beside a pie with matchBeside, so the
 * colour of each hit is known. A finished pie counts for the goal at once, but its wave needs the
 * clock to run, so the tests look at the goal and at the field at different moments.
 */
using Velmora.Game.Match3.Model;
using Xunit;
using static Velmora.Game.Match3.Model.CellModifierTypes;
using static Velmora.Game.Match3.Model.GemColors;

namespace Velmora.Tests.Game.Match3.Elements;

public class PieTests
{
    [Fact]
    public void onlyAMatchOfAColourThatIsLeftTakesASlice()
    {
        var level = new DrawnLevel("colors 4; remove PIE", "Q . . h");
        level.tap(3, 0);
        level.rest();
        foreach (var color in (GemColors[])[RED, RED, MULTICOLOR, PINK, GemColors.NONE, GREEN])
            level.matchBeside(0, 0, color);

        var pie = level[0, 0].getModifierByType(PIE)!;
        // Four colours make four slices. The first red and the green each take one, so 2 are left;
        // the rocket, the second red and the other values take nothing.
        Assert.Equal((2, 0), (pie.hp, level.goal.currentCount));
        Assert.Equal([YELLOW, BLUE], Enum.GetValues<GemColors>().Where(pie.hasSlice));
    }

    [Fact]
    public void theWaveOfAnEatenPieHitsEachCellOnceAndLeavesNoWall()
    {
        var level = new DrawnLevel("colors 4; remove PIE", "Q #3 c2 - #3<>^_ :K3 Q D3 =2R+2 - g");
        foreach (var color in (GemColors[])[RED, YELLOW, BLUE, GREEN])
            level.matchBeside(0, 0, color);
        Assert.Equal(1, level.goal.currentCount);
        var hits = new List<(int column, double time)>();
        level.controller.pieDamageMonitor!.onCellDamaged += (_, _, cell) => hits.Add((cell.positionInModel.x, level.model.clock.now));
        var fired = 0;
        level.controller.bonusDamageMonitor!.onCellDamaged += (_, _, _) => fired++;

        level.wake();
        level.run(1.1);

        // The wave starts after 0.45 and covers 15 columns in a second, so column 6 is due at 0.45
        // + 6 / 15 = 0.85. Column 10 would be due at about 1.12, after the run of 1.1, so the
        // values below are read before the bonus there goes off.
        Assert.All(hits, hit => Assert.InRange(hit.time - (0.45 + hit.column / 15.0), 0, 0.04));
        Assert.Equal([".2..2......"], level.map(WOOD_BOX));
        // The cat and the bomb pie lose one point each, but the tiles under the cat and the second
        // pie, whose slices need colours, lose nothing.
        Assert.Equal((2, 1, 4, 2), (level[5, 0].getModifierHitPoints(CAT), level[5, 0].getModifierHitPoints(TILES),
            level[6, 0].getModifierHitPoints(PIE), level[7, 0].getModifierHitPoints(BOMB_PIE)));
        Assert.Equal(1, level[2, 0].entity!.hp);
        Assert.Equal((2, 1), (level[8, 0].getModifierHitPoints(PARQUET),
            level[8, 0].entity!.getModifierHitPoints(EntityModifierTypes.CHAIN)));
        level.rest();
        Assert.Equal(0, level[4, 0].wallsCount);
        Assert.True(fired > 0);
    }

    [Fact]
    public void bombPiesBurstInTurnEvenPastABonusInTheFirstOnesCell()
    {
        var level = new DrawnLevel("remove BOMB_PIE", "D - D - D - #5", "- - - - - - h");
        foreach (var x in (int[])[0, 2, 2, 4])
            level.matchBeside(x, 0, RED);
        // The first pie has burst, while the others are held at 1 until their turn comes. The
        // second match beside the waiting pie at 2 adds nothing, as the final count of 3 shows.
        Assert.Equal(["..1.1.."], level.map(BOMB_PIE)[..1]);
        level[0, 0].entity = level.controller.entityPool.createEntity(level[0, 0], EntityTypes.BONUS, (int)BonusTypes.ROCKET_V);

        level.wake();
        level.rest();

        Assert.Equal((3, 0), (level.goal.currentCount, level.model.activeBonusCounter));
        // Each of the three bursts hits the box once, from 5 to 2.
        Assert.Equal(2, level[6, 0].getModifierHitPoints(WOOD_BOX));
    }

    [Fact]
    public void aPieThatWaitedWhenItsLevelWasLeftHoldsUpNoOther()
    {
        var level = new DrawnLevel("remove BOMB_PIE", "D - D - h");
        level.matchBeside(0, 0, RED);
        level.matchBeside(2, 0, RED);

        level.controller.startLevel();
        level.run(2);
        Assert.Equal(["1.1.."], level.map(BOMB_PIE));
        level.matchBeside(2, 0, RED);

        // The pie at 2 was waiting for its turn when the level began anew. A single match now
        // finishes it at once, so the old queue has not been carried over.
        Assert.Equal(1, level.goal.currentCount);
    }
}
