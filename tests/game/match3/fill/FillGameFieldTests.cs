/*
 * Runs FillGameFieldCommand on sketched fields and checks the result: colours within the limit, no
 * match ready at the start, designed cells respected and goals counted from the field. The tests
 * go through one helper that builds the model, seeds its chance, lets the test change the model
 * and only then executes the command. Limits, modifiers and targets must therefore be set in the
 * prepare step, since the fill works from them.
 */
using Velmora.Game.Match3.Fill;
using Velmora.Game.Match3.Matching;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;
using Velmora.Tests.Game.Match3.Model;
using Xunit;

namespace Velmora.Tests.Game.Match3.Fill;

public class FillGameFieldTests
{
    [Theory]
    [InlineData(6)]
    [InlineData(5)]
    [InlineData(4)]
    public void aLevelStartsFullAndWithoutAMatch(int colors)
    {
        for (var seed = 1u; seed <= 20; seed++)
        {
            var level = fill(model => model.colorLimit = colors, seed, [.. Enumerable.Repeat(".........", 9)]);

            // A cell left empty fails here as well, since its entity is read without a null check.
            Assert.All(level.levelModel.getAllCells(), cell => Assert.InRange(cell.entity!.subtype, 1, colors));
            // The search gives raw combinations, and only what is left after the comparer has
            // normalized them counts as a match.
            Assert.Empty(level.create<CombinationComparer>().compareAndNormalizeRawCombination(level.create<FieldCombinationSearcher>().findAllRawCombinations()));
        }
    }

    /// <summary>They go with any two of a kind, so that a colour which is safe elsewhere can match beside them.</summary>
    [Fact]
    public void aLevelWithPiecesOfAllColoursStartsWithoutAMatchToo()
    {
        for (var seed = 1u; seed <= 40; seed++)
        {
            // The stars are pieces of all colours, 2 + 3 + 2 in the three rows that have them. The
            // dots are left to the fill.
            var level = fill(static model => model.colorLimit = 4, seed, "..*...*..", ".........", "*...*...*", ".........", "..*...*..");

            // Still seven after the fill: the placed ones are kept and no new one is made.
            Assert.Equal(7, level.levelModel.getAllCells().Count(static cell => cell.entity!.gemColor == GemColors.MULTICOLOR));
            Assert.Empty(level.create<CombinationComparer>().compareAndNormalizeRawCombination(level.create<FieldCombinationSearcher>().findAllRawCombinations()));
        }
    }

    [Fact]
    public void keepsWhatTheDesignerPlacedAndFillsWhatIsOpen()
    {
        var level = fill(model =>
        {
            // A piece of type NONE holds the place for a gem: the fill must replace it, yet the
            // cell does not count as open in notPredefinedCells.
            model.getCell(0, 1)!.entity = FieldSketch.piece(model, EntityTypes.NONE, 0);
            model.getCell(1, 1)!.addModifier(new CellModifier { type = (int)CellModifierTypes.INITIAL_GENERATION_BLOCKER });
            model.getCell(2, 1)!.addModifier(new CellModifier { type = (int)CellModifierTypes.WOOD_BOX });
        }, 1, "Rb.", "...");
        var model = level.levelModel;

        Assert.StartsWith("Rb", FieldSketch.draw(model)[0]);
        Assert.True(model.getCell(0, 1)!.entity!.isGem());
        Assert.Null(model.getCell(1, 1)!.entity);
        // The blocker works for this one fill only: the cell stays empty and the modifier is taken
        // off.
        Assert.False(model.getCell(1, 1)!.hasModifier(CellModifierTypes.INITIAL_GENERATION_BLOCKER));
        Assert.Null(model.getCell(2, 1)!.entity);
        // Of the six cells only (2, 0) was open. The others held a piece, a placeholder, the
        // blocker or a box.
        Assert.Equal([(2, 0)], level.levelHistory.notPredefinedCells!.Select(cell => (cell.positionInModel.x, cell.positionInModel.y)));
        Assert.True(model.isFieldCreated);
    }

    /// <summary>
    /// Two of the nine cells get the element. Boxes with 3 hit points count as 2, parquet with 3
    /// hit points as 3 + 3 = 6, and carpet as the 9 - 2 = 7 cells without it.
    /// </summary>
    [Theory]
    // Cells with the element, whatever its hit points.
    [InlineData(Target.RemoveTypes.WOOD_BOX, CellModifierTypes.WOOD_BOX, 3, 2)]
    // Every hit that the elements take.
    [InlineData(Target.RemoveTypes.PARQUET, CellModifierTypes.PARQUET, 3, 6)]
    // The cells that are still to be covered.
    [InlineData(Target.RemoveTypes.CARPET, CellModifierTypes.CARPET, 1, 7)]
    public void goalsAreCountedFromTheField(Target.RemoveTypes goal, CellModifierTypes element, int hp, int expected)
    {
        var level = fill(model =>
        {
            model.targets = new LevelTargets();
            model.targets.createTargetByType(Target.Types.REMOVE, (int)goal);
            foreach (var x in new[] { 0, 1 })
                model.getCell(x, 0)!.addModifier(new CellModifier { type = (int)element, hp = hp });
        }, 1, "...", "...", "...");

        // The target was created without a limit, so this number comes from the fill.
        Assert.Equal(expected, level.levelModel.targets!.levelTargets[0].limitCount);
    }

    /// <summary>
    /// The seed is set before prepare and the fill, so a seed with the same rows and preparation
    /// gives the same field.
    /// </summary>
    private static FieldOnlyLevel fill(Action<LevelModel> prepare, uint seed, params string[] rows)
    {
        var model = FieldSketch.build(rows);
        model.chance.reseed(seed);
        prepare(model);
        var level = new FieldOnlyLevel(model);
        level.command<FillGameFieldCommand>().execute(null, null);
        return level;
    }
}
