/*
 * Checks how real matches are found and named. FieldCombinationSearcher collects raw groups of one
 * colour, and CombinationComparer turns them into matches with a kind, their cells and the cell
 * that receives the bonus. describe writes each match as text, so the tests compare a whole result
 * at once, its order included. Further tests cover what keeps a piece out of a match and the
 * search that starts from one cell.
 */
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Matching;
using Velmora.Game.Match3.Model;
using Velmora.Tests.Game.Match3.Model;
using Xunit;

namespace Velmora.Tests.Game.Match3.Matching;

public class RealMatchTests
{
    /// <summary>
    /// The expected text gives kind, number of cells and bonus cell; plain matches have no bonus
    /// cell, and empty text means no match. In "RRR.R/..RRR" seven reds hang together, but (4,0)
    /// lies in no line of three, so 6 are taken. In "RR./RR./R../R.." the column of four wins and
    /// the square brings along its two other cells.
    /// </summary>
    [Theory]
    // Lines, and which cell gets the bonus.
    [InlineData("RRR./....", "SIMPLE 3")]
    [InlineData("RRRR", "ROCKET_V 4 (1,0)")]
    [InlineData("R/R/R/R", "ROCKET_H 4 (0,1)")]
    [InlineData("RRRRR", "RAINBOW 5 (2,0)")]
    [InlineData("RRRRRR", "RAINBOW 6 (2,0)")]
    [InlineData("RRBRR/R....", "")]
    [InlineData("RR.RR", "")]
    // Squares and corners.
    [InlineData("RR/RR", "GLIDER 4 (0,0)")]
    [InlineData("RR/R.", "")]
    [InlineData("RRR/RR.", "GLIDER 5 (1,0)")]
    [InlineData("RR../.RR.", "")]
    [InlineData("RRR/.R./.R.", "BOMB 5 (1,0)")]
    [InlineData("R../R../RRR", "BOMB 5 (0,2)")]
    [InlineData(".R./RRR/.R.", "BOMB 5 (1,0)")]
    // One group makes one match, the strongest, and takes along whatever another shape covers.
    [InlineData("RR./RR./R../R..", "ROCKET_H 6 (0,1)")]
    [InlineData("RR../RRRR", "ROCKET_V 6 (1,1)")]
    [InlineData("RRRR/R.../R...", "BOMB 6 (0,0)")]
    [InlineData("RRR.R/..RRR", "SIMPLE 6")]
    // The strongest match comes first.
    [InlineData("RRR/.../BBB/BBB", "GLIDER 6 (1,2); SIMPLE 3")]
    // A piece of all colours goes with any, also with two at once.
    [InlineData("RR*.", "SIMPLE 3")]
    [InlineData("**R.", "SIMPLE 3")]
    [InlineData("R*RR", "ROCKET_V 4 (1,0)")]
    [InlineData("***.", "SIMPLE 3")]
    [InlineData("RB*.", "")]
    [InlineData("RR*BB", "SIMPLE 3; SIMPLE 3")]
    public void classifiesGroups(string field, string expected)
    {
        var level = new FieldOnlyLevel(FieldSketch.build(field.Split('/')));

        // The raw groups alone are no result yet: only the comparer decides whether a group holds
        // a shape and which kind wins.
        var found = level.create<CombinationComparer>().compareAndNormalizeRawCombination(level.create<FieldCombinationSearcher>().findAllRawCombinations());

        Assert.Equal(expected, string.Join("; ", found.Select(describe)));
    }

    /// <summary>
    /// The changed piece is the middle one of three. If it is kept out, two single reds remain and
    /// the result is empty. A block counts only for its own purpose, and walls on the sides of a
    /// cell do not split a line, although they do forbid swaps.
    /// </summary>
    [Theory]
    [InlineData("ice", "SIMPLE 3")]
    [InlineData("window", "")]
    [InlineData("coloured wall", "")]
    [InlineData("falling", "")]
    [InlineData("blocked for matching", "")]
    [InlineData("blocked for falling", "SIMPLE 3")]
    [InlineData("wall", "SIMPLE 3")]
    [InlineData("ball", "SIMPLE 3")]
    public void whatKeepsAPieceOutOfAMatch(string what, string expected)
    {
        var model = FieldSketch.build("RRRB");
        var cell = model.getCell(1, 0)!;
        var blocker = new CellBlockInitiatorInfo(CellBlockInitiatorInfo.BlockedBy.Bonus);
        // Each name in the cases above needs its branch here; without one the field stays a plain
        // RRRB and gives SIMPLE 3.
        switch (what)
        {
            case "ice": cell.entity!.addModifier(new EntityModifier { type = (int)EntityModifierTypes.ICE, hp = 1 }); break;
            case "window": cell.entity!.addModifier(new EntityModifier { type = (int)EntityModifierTypes.WINDOW, hp = 1 }); break;
            case "coloured wall": cell.addModifier(new CellModifier { type = (int)CellModifierTypes.COLORED_WALL, hp = 1 }); break;
            case "falling": cell.entity!.behaveComponent.setIsTweenFallingFlag(true); break;
            case "blocked for matching": cell.blockCell(blocker, BlockPurpose.MATCHING); break;
            case "blocked for falling": cell.blockCell(blocker, BlockPurpose.FALLING); break;
            case "wall": cell.initCellWalls(Directions.LEFT | Directions.RIGHT); break;
            case "ball": cell.entity = FieldSketch.piece(model, EntityTypes.BALL, (int)GemColors.RED, 2); break;
        }
        // The level is built after the change, so the search starts on the finished field.
        var level = new FieldOnlyLevel(model);

        var found = level.create<CombinationComparer>().compareAndNormalizeRawCombination(level.create<FieldCombinationSearcher>().findAllRawCombinations());

        Assert.Equal(expected, string.Join("; ", found.Select(describe)));
    }

    [Fact]
    public void searchesTheGroupOfOneCell()
    {
        var model = FieldSketch.build("RRRb", "BBBB");
        var searcher = new FieldOnlyLevel(model).create<FieldCombinationSearcher>();

        // The blue row below is a group as well, yet asking for (1,0) gives only the red group
        // that this cell belongs to.
        Assert.Equal(GemColors.RED, Assert.Single(searcher.getRawCombinationsByColor(model.getCell(1, 0)!)).combinationColor);
        // A bonus belongs to no colour group, even directly above a row of four blues.
        Assert.Empty(searcher.getRawCombinationsByColor(model.getCell(3, 0)!));
    }

    [Fact]
    public void aPieceOfAllColoursIsFoundInTheGroupsBesideIt()
    {
        var model = FieldSketch.build("RR*BB");
        var searcher = new FieldOnlyLevel(model).create<FieldCombinationSearcher>();

        // The piece at (2,0) completes both lines, so both groups are returned, and the comparison
        // fixes their order too.
        Assert.Equal([GemColors.RED, GemColors.BLUE],
            searcher.getRawCombinationsByColor(model.getCell(2, 0)!).Select(static group => group.combinationColor));
    }

    /// <summary>
    /// Plain matches have no cell for a bonus; the space left over for it is trimmed.
    /// </summary>
    private static string describe(Combination combination) =>
        $"{combination.type} {combination.cells.Count} {combination.convertationLackingCell?.positionInModel}".TrimEnd();
}
