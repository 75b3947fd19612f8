/*
 * Checks the search for the hint move, SearchMatchesCommand.findBestMove, which returns whether
 * there is a move and leaves the move itself in levelModel.hintCombination. Drawn fields with a
 * written answer settle which move wins among several. Random fields are then compared with
 * hasMove, which tries out swaps one by one through RandomFields.matchesAfterSwap, so the quick
 * search is held against a slow and simple one. The last test measures memory and needs its
 * searches warmed up first.
 */
using Velmora.Engine;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Matching;
using Velmora.Game.Match3.Matching.Hints;
using Velmora.Game.Match3.Matching.Moves;
using Velmora.Game.Match3.Model;
using Velmora.Tests.Game.Match3.Engine;
using Velmora.Tests.Game.Match3.Model;
using Velmora.Tools.Bot;
using Xunit;

namespace Velmora.Tests.Game.Match3.Matching;

public class HintSearchTests
{
    /// <summary>
    /// Rows are split by '/', x runs to the right and y downwards, so in "RBR/BRB/GYG" the red at
    /// (1,1) goes up to (1,0). A row of four is called ROCKET_H by the hint search, while the match
    /// searches call it ROCKET_V. An expected null stands for no move.
    /// </summary>
    [Theory]
    // A plain move: the pieces where they stand now, and where the moving one goes.
    [InlineData("RBR/BRB/GYG", "SIMPLE RED (0,0) (2,0) (1,1) > (1,0)")]
    [InlineData("RRBR/GYGY", "SIMPLE RED (0,0) (1,0) (3,0) > (2,0)")]
    // Stronger shapes first, whatever the colour.
    [InlineData("RRBR/GYRG/PMPM", "ROCKET_H RED (0,0) (1,0) (3,0) (2,1) > (2,0)")]
    [InlineData("RRGRYY/YYRYGB", "ROCKET_H RED (0,0) (1,0) (3,0) (2,1) > (2,0)")]
    [InlineData("BBGBB/YYBYY", "RAINBOW BLUE (0,0) (1,0) (3,0) (4,0) (2,1) > (2,0)")]
    // Among equals the one that reaches lowest.
    [InlineData("RBR/BRB/GYG/RPR/PRP", "SIMPLE RED (0,3) (2,3) (1,4) > (1,3)")]
    // Two bonuses side by side come before everything, a lone one after everything.
    [InlineData("RBRbv/BRBGY", "NONE NONE (3,0) (4,0) > (4,0)")]
    [InlineData("RBRbG/BRBGv", "SIMPLE RED (0,0) (2,0) (1,1) > (1,0)")]
    [InlineData("RBg/GYR", "NONE NONE (2,0) >")]
    // A rainbow needs somebody to be swapped with.
    [InlineData("r B/GYR", "NONE NONE (0,0) >")]
    [InlineData("r B/ YR", null)]
    [InlineData("RBG/GYR", null)]
    public void findsTheBestMove(string field, string? expected)
    {
        var level = new FieldOnlyLevel(FieldSketch.build(field.Split('/')));

        var found = level.command<SearchMatchesCommand>().findBestMove();

        Assert.Equal(expected, found ? describe(level.levelModel.hintCombination) : null);
        // The hint lives in the model and outlasts the search, so a failed search must leave no
        // cells in it.
        if (!found)
            Assert.Empty(level.levelModel.hintCombination.cells);
    }

    /// <summary>Else a field on which only such a move is left would be reshuffled.</summary>
    [Fact]
    public void aPieceOfAllColoursMakesAMove()
    {
        // As drawn this field has no move, see the null case above. Once (1,0) goes with any
        // colour, swapping (2,0) with (2,1) puts red, any, red into the top row.
        var model = FieldSketch.build("RBG", "GYR");
        model.getCell(1, 0)!.entity!.subtype = (int)GemColors.MULTICOLOR;

        Assert.True(new FieldOnlyLevel(model).command<SearchMatchesCommand>().findBestMove());
    }

    [Fact]
    public void aCoveredBonusIsNoMove()
    {
        // Without the ice this lone bonus counts as a move in findsTheBestMove, so only the cover
        // can turn the answer to false.
        var level = new FieldOnlyLevel(FieldSketch.build("RBg", "GYR"));
        level.levelModel.getCell(2, 0)!.entity!.addModifier(new EntityModifier { type = (int)EntityModifierTypes.ICE });

        Assert.False(level.command<SearchMatchesCommand>().findBestMove());
    }

    [Theory]
    [InlineData(0, 0, 0)]
    [InlineData(0.2, 0, 0)]
    [InlineData(0.1, 0.3, 0.2)]
    public void knowsWhetherAMoveExists(double holes, double walls, double ice)
    {
        var chance = new Chance(7);
        var withMove = 0;
        for (var i = 0; i < 300; i++)
        {
            var level = new FieldOnlyLevel(RandomFields.create(chance, 5, 4, 6, holes, walls, ice));

            var found = level.command<SearchMatchesCommand>().findBestMove();

            Assert.Equal(hasMove(level), found);
            if (!found)
                continue;
            withMove++;
            var hint = level.levelModel.hintCombination;
            // These fields are made without bonuses, so a hint here is a real swap with both cells
            // set; the hint for a lone bonus has no target cell.
            Assert.NotEmpty(RandomFields.matchesAfterSwap(level, hint.switchCell!, hint.targetCell!));
        }
        // Both answers must turn up often enough for the comparison to mean something: at least 30
        // fields with a move and, out of 300, at least 10 without.
        Assert.InRange(withMove, 30, 290);
    }

    [Fact]
    public void aRestingFieldIsSearchedWithoutAllocating()
    {
        var level = new FieldOnlyLevel(RandomFields.create(new Chance(3), 9, 9, 6));
        var hints = level.command<SearchMatchesCommand>();
        var searcher = level.create<FieldCombinationSearcher>();
        var comparer = level.create<CombinationComparer>();
        // Two rounds go first so that buffers and other one-time costs are paid before the
        // measuring starts.
        search();
        search();

        Assert.Equal(0, Memory.takenBy(() =>
        {
            for (var i = 0; i < 100; i++)
                search();
        }));

        void search()
        {
            hints.findBestMove();
            comparer.compareAndNormalizeRawCombination(searcher.findAllRawCombinations());
        }
    }

    /// <summary>
    /// Looking only right and down meets each pair of neighbours once, since the left or upper one
    /// meets it from its own side. A null from getCell skips the field's edge and holes. Trying the
    /// swap comes last because it searches the whole field, and it puts the pieces back, so the
    /// level can still be used afterwards.
    /// </summary>
    private static bool hasMove(FieldOnlyLevel level)
    {
        var walls = level.create<WallInCombinationChecker>();
        var model = level.levelModel;
        foreach (var cell in model.getAllCells())
            foreach (var way in new GridPosition[] { (1, 0), (0, 1) })
                if (model.getCell(cell.positionInModel + way) is { } other
                    && cell.entity!.canBeSwiched() && other.entity!.canBeSwiched()
                    && !walls.hasWallBetween(cell.positionInModel.x, cell.positionInModel.y, other.positionInModel.x, other.positionInModel.y, model)
                    && RandomFields.matchesAfterSwap(level, cell, other).Count > 0)
                    return true;
        return false;
    }

    /// <summary>
    /// Cells keep the order in which the hint lists them. A hint without a target cell ends in
    /// "&gt; " and is trimmed to "&gt;", as the cases for lone bonuses expect.
    /// </summary>
    private static string describe(Combination hint) =>
        $"{hint.type} {hint.color} {string.Join(' ', hint.cells.Select(cell => cell.positionInModel))} > {hint.targetCell?.positionInModel}".TrimEnd();
}
