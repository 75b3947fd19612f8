/*
 * Breaks a small drawn level on purpose and asks whether the checks of the play test notice.
 * RestingField looks at the cells, GoalLedger compares the goals with what lies on the field, and
 * HitCounter compares lost hit points with the hits dealt since begin. Each gives null when all
 * adds up, otherwise a text that names the fault.
 */
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Tests.Game.Match3.Elements;
using Velmora.Tools.Playtest;
using Xunit;

namespace Velmora.Tests.Tools;

/// <summary>The play test is worth as much as what it would notice.</summary>
public class FieldChecksTests
{
    /// <summary>
    /// Cells are addressed as [column, row] from the top left: [0, 0] is a cookie, [2, 1] the box
    /// with 5 hit points, [4, 0] a gem on parquet with 3.
    /// </summary>
    private readonly DrawnLevel _level = new("collect COOKIE 2; remove WOOD_BOX", "c R Y B =3G R", "c G #5 Y B h");

    [Fact]
    public void aFieldThatAddsUpHasNoFault()
    {
        var hits = new HitCounter(_level.controller);
        hits.begin();
        _level.run(0.2);
        Assert.Equal((null, null, null), (RestingField.findFault(_level.controller), GoalLedger.findFault(_level.model), hits.findFault()));
    }

    [Fact]
    public void cellsThatAreHeldOrDeadAreNoticed()
    {
        var holder = new CellBlockInitiatorInfo(CellBlockInitiatorInfo.BlockedBy.Bottle);
        _level[1, 0].blockCell(holder, BlockPurpose.ALL);
        Assert.Contains("still held", RestingField.findFault(_level.controller));

        // The cell has to be released first, or the check could go on reporting the hold instead
        // of the entity without a type.
        _level[1, 0].unblockCell(holder, BlockPurpose.ALL);
        _level.controller.entityPool.modifyEntity(_level[1, 0].entity!, EntityTypes.NONE, 0);
        Assert.Contains("can't be seen", RestingField.findFault(_level.controller));
    }

    [Fact]
    public void goalsThatCannotBeReachedOrHaveCountedTooMuchAreNoticed()
    {
        // The goal was set for the one box of the drawing. A second one that it doesn't know makes
        // 2.
        _level[1, 0].addModifier(new CellModifier { type = (int)CellModifierTypes.WOOD_BOX, hp = 1 });
        Assert.Contains("2 are left", GoalLedger.findFault(_level.model));

        _level[1, 0].removeModifier(CellModifierTypes.WOOD_BOX);
        // One of the two cookies turns into a red gem, so the goal of 2 can't be reached any more.
        _level.controller.entityPool.modifyEntity(_level[0, 0].entity!, EntityTypes.GEM, (int)GemColors.RED);
        Assert.Contains("asks for 2, of which there are 1", GoalLedger.findFault(_level.model));
    }

    [Theory]
    [InlineData(4, 0, CellModifierTypes.PARQUET, "was struck 0 times and lost 1")]
    [InlineData(2, 1, CellModifierTypes.WOOD_BOX, "lost 2 hit points at once")]
    public void hitsThatNothingHasDealtAreNoticed(int x, int y, CellModifierTypes type, string fault)
    {
        var hits = new HitCounter(_level.controller);
        hits.begin();
        // Sets the hit points directly, with no hit behind it: parquet goes from 3 to 2, the box
        // from 5 to 3.
        _level[x, y].setModifierHp(type, type == CellModifierTypes.PARQUET ? 2 : 3);
        _level.run(0.2);
        Assert.Contains(fault, hits.findFault());
    }
}
