/*
 * Checks that LevelChecker.findFaults names the reason why a level can't be won or drawn.
 * DrawnLevel.describe only reads each drawing into a LevelVO, so no level is started and a broken
 * one does no harm before it is checked. A case passes when some fault contains the expected
 * words, whatever other faults are found with it.
 */
using Velmora.Game.Match3.Model;
using Xunit;

namespace Velmora.Tests.Game.Match3.Elements;

/// <summary>
/// Settings of a case are read after the defaults of describe, so "colors 3" follows "colors 6".
/// Cells in the messages are column then row, from 0: a house in the last of four columns, 3 0,
/// reaches over 4 0. Goals are compared with all the field can yield, holders included: one ball on
/// the field and two in the jar make 3, too few for a goal of 4.
/// </summary>
public class ElementCheckerTests
{
    /// <summary>The rows stand on two rows of free cells.</summary>
    [Theory]
    [InlineData("", ". . . H3", "the bird house in cell 3 0 reaches over 4 0, where there is no cell")]
    [InlineData("", "U #2 . .", "the basket in cell 0 0 can't share 1 0 with the wood box")]
    [InlineData("", ". . LR4(b) .", "the bottle in cell 2 0 has 4 hit points, where 1 to 3 are possible")]
    [InlineData("", "% . . .", "the flower box in cell 0 0 has 1 hit points")]
    [InlineData("", "S(2x1) . . .", "the hidden statue in cell 0 0 lies under nothing")]
    [InlineData("", "S(2x1)= C . .", "can't share 1 0 with the carpet")]
    [InlineData("", "S(3x1)= . . .", "has a size without a picture")]
    [InlineData("colors 3", "Q . . .", "the pie in cell 0 0 has no picture")]
    [InlineData("colors 4", "ZP5(1x1) . . .", "asks for no gems that the level plays with")]
    [InlineData("", "k E . .", "the chest in cell 1 0 has no key above it")]
    [InlineData("", "A_ . . .", "the generator in cell 0 0 has no way out below it")]
    [InlineData("", "#R . . .", "the gem in cell 0 0 has no room beside the wood box")]
    [InlineData("", "t . . .", "the tulip in cell 0 0 has no cover")]
    [InlineData("", "i . . .", "the ingredient in cell 0 0 is asked for by no goal")]
    [InlineData("collect INGREDIENT_2 4", "H . . .", "asks for 4, which is more than the field holds: 3")]
    [InlineData("collect BALL 4", "qR2 JR(2q) . .", "asks for 4, which is more than the field holds: 3")]
    [InlineData("collect CRYSTAL 4; cookies 1 1", "V(2) . . .", "asks for 4, which is more than the field holds: 0")]
    [InlineData("remove GRASS", "F(1) . . .", "would be reached while bushes still stand")]
    [InlineData("remove CARPET", "C A . .", "no carpet can ever come into cell 1 0")]
    [InlineData("remove CARPET", ". . . .", "there is no carpet that could spread")]
    [InlineData("remove CARPET", "C W . .", "wallpaper could take all carpet")]
    public void aLevelThatCannotBeWonOrDrawnIsRefusedWithItsReason(string settings, string row, string fault) =>
        Assert.Contains(LevelChecker.findFaults(40, DrawnLevel.describe(settings, row, ". . . .", ". . . .")),
            found => found.Contains(fault));
}
