/*
 * Holds three pattern tables against the shapes by which real matches are classified. realShapes
 * reads those shapes from PatternsOfCombinations, and normalize turns a set of cells into text
 * that no longer depends on where the set lies. The tests then take the entries of
 * PossiblePatternsHolder, ReadyPatternsHolder and PatternsProvider, carry out the move where there
 * is one, and look the resulting text up among the real shapes.
 */
using Velmora.Game.Match3.Matching.M3Core;
using Velmora.Game.Match3.Matching.Moves;
using Velmora.Game.Match3.Matching.Patterns;
using Velmora.Game.Match3.Model;
using Xunit;

namespace Velmora.Tests.Game.Match3.Matching;

/// <summary>The searches keep tables of their own; what one calls a bomb must be a bomb for the others.</summary>
public class PatternTableTests
{
    /// <summary>
    /// The first number is the count the holder reports for the kind, the second is how many
    /// entries stand under each index of its table.
    /// </summary>
    [Theory]
    [InlineData(BonusTypes.SIMPLE, 12, 4)]
    [InlineData(BonusTypes.ROCKET_H, 8, 2)]
    [InlineData(BonusTypes.ROCKET_V, 8, 2)]
    [InlineData(BonusTypes.RAINBOW, 5, 4)]
    [InlineData(BonusTypes.GLIDER, 8, 4)]
    [InlineData(BonusTypes.BOMB, 15, 4)]
    public void everyPossibleMoveLeavesAShapeOfItsKind(BonusTypes kind, int indices, int turns)
    {
        var shapes = realShapes(kind);
        var table = PossiblePatternsHolder.getPatterns()[kind];

        Assert.Equal(indices, PossiblePatternsHolder.getNeededPatternCombinationsCount(kind));
        var moves = new HashSet<string>();
        foreach (var entries in table.Values)
        {
            Assert.Equal(turns, entries.Count);
            foreach (var move in entries.Values)
            {
                // Positions are relative to the cell the search starts from, which is itself part
                // of the pattern but not of its neighbors. It is put in front as (0,0), hence the
                // + 1 on the index; an index of -1 would mean that the starting cell moves.
                List<GridPosition> cells = [(0, 0), .. move.neighbors];
                var moving = cells[move.indexOfNeibourSwitch + 1];
                var way = moving - move.switchPosition;
                // A move goes one step straight, and its destination must not already be part of
                // the pattern.
                Assert.Equal(1, Math.Abs(way.x) + Math.Abs(way.y));
                Assert.Equal(cells.Count, cells.Distinct().Count());
                Assert.DoesNotContain(move.switchPosition, cells);

                // From here on the list describes the field after the move, which is what the real
                // shapes are compared with.
                cells[move.indexOfNeibourSwitch + 1] = move.switchPosition;
                Assert.Contains(normalize(cells), shapes);
                // The normalized text has lost its place, so the lowest x and y are added to the
                // key. Two entries that differ only in which cell they start from thus remain
                // different moves.
                Assert.True(moves.Add($"{moving}>{move.switchPosition}:{normalize(cells)}:{cells.Min(c => c.x)},{cells.Min(c => c.y)}"), "the same move stands there twice");
            }
        }
    }

    [Fact]
    public void everyReadyEntryIsAShapeOfItsKind()
    {
        var holder = new ReadyPatternsHolder();
        holder.init();

        Assert.Equal((2, 12, 1), (holder.getNeededPatternCombinationsCount(BonusTypes.ROCKET_H),
            holder.getNeededPatternCombinationsCount(BonusTypes.BOMB), holder.getNeededPatternCombinationsCount(BonusTypes.GLIDER)));
        foreach (var (kind, table) in holder.getCopyOfAllPatterns())
        {
            // Rows of four are kept with the columns.
            var shapes = realShapes(kind).Concat(kind == BonusTypes.ROCKET_H ? realShapes(BonusTypes.ROCKET_V) : []).ToHashSet();
            foreach (var entries in table.Values)
            {
                // Ready entries leave out the starting cell too, and without it a line of three
                // would be compared as two cells.
                foreach (var cells in entries.Values)
                    Assert.Contains(normalize([(0, 0), .. cells]), shapes);
                // Sorting makes entries equal that list the same cells in another order; their
                // place relative to the starting cell still counts.
                Assert.Equal(entries.Count, entries.Values.Select(cells => string.Join(' ', cells.Order(byPlace))).Distinct().Count());
            }
        }
    }

    /// <summary>
    /// The hint table names the two rockets the other way round from the real matches, so the two
    /// kinds are given separately. The 16 plain moves are 8 for a row and 8 for a column: 2 into a
    /// gap in the middle, and 3 into a gap at either end.
    /// </summary>
    [Theory]
    [InlineData(BonusTypes.SIMPLE, BonusTypes.SIMPLE, 16)]
    [InlineData(BonusTypes.ROCKET_H, BonusTypes.ROCKET_V, 8)]
    [InlineData(BonusTypes.ROCKET_V, BonusTypes.ROCKET_H, 8)]
    [InlineData(BonusTypes.GLIDER, BonusTypes.GLIDER, 8)]
    [InlineData(BonusTypes.BOMB, BonusTypes.BOMB, 12)]
    [InlineData(BonusTypes.RAINBOW, BonusTypes.RAINBOW, 4)]
    public void everyHintShapeMovesOnePieceIntoAShapeOfItsKind(BonusTypes kind, BonusTypes realKind, int count)
    {
        var shapes = realShapes(realKind);
        var table = new PatternsProvider().getPatternByType(kind);

        Assert.Equal(count, table.Distinct().Count());
        foreach (var pattern in table)
        {
            var from = pattern.getSwitchPosition();
            var to = pattern.getSwitchDestinationPosition();
            Assert.Equal(1, Math.Abs(from.x - to.x) + Math.Abs(from.y - to.y));

            // Unlike the other tables, a hint pattern lists the moving piece among its neighbors,
            // so it is taken out before the destination is added.
            var before = pattern.getNeighbors().ToList();
            Assert.Contains(from, before);
            Assert.Contains(normalize([.. before.Where(cell => cell != from), to]), shapes);

            // The search looks only where the colour has pieces, so every side of the shape needs one.
            Assert.Equal((0, 0), (before.Min(cell => cell.x), before.Min(cell => cell.y)));
            // The end column and row are the last ones the pattern uses, not one past them.
            Assert.Equal((pattern.getEndCol(), pattern.getEndRow()), (before.Max(cell => cell.x), before.Max(cell => cell.y)));
        }
    }

    [Fact]
    public void onlyKindsWithATableHaveHintShapes() =>
        Assert.Throws<NotImplementedException>(() => new PatternsProvider().getPatternByType(BonusTypes.NONE));

    /// <summary>
    /// Orders by row, then by column, so that equal sets of cells give equal text.
    /// </summary>
    private static readonly Comparer<GridPosition> byPlace = Comparer<GridPosition>.Create((a, b) => (a.y, a.x).CompareTo((b.y, b.x)));

    /// <summary>
    /// The pool is filled by initialize, which therefore comes first. A ROCKET_V variation one cell
    /// wide is a column and counts as ROCKET_H, in line with what the real search reports for four
    /// in a column. Cells with x from 100 up are shifted back by 100 on both axes, so (101,100)
    /// becomes (1,0).
    /// </summary>
    private static HashSet<string> realShapes(BonusTypes kind)
    {
        PatternsOfCombinations.initialize();
        var shapes = new HashSet<string>();
        foreach (var pattern in PatternsOfCombinations.patternsPool)
            foreach (var (size, cells) in pattern.getVariations())
            {
                var type = pattern.typeToConvert() == BonusTypes.ROCKET_V && size.x == 1 ? BonusTypes.ROCKET_H : pattern.typeToConvert();
                if (type == kind)
                    shapes.Add(normalize([.. cells.Select(cell => cell.x >= 100 ? cell - (100, 100) : cell)]));
            }
        return shapes;
    }

    /// <summary>
    /// Moves the set so that its lowest x and y are 0 and lists it by place: (2,1) (1,1) (1,2)
    /// becomes (0,0) (1,0) (0,1). Turned or mirrored shapes stay different. The list must not be
    /// empty, as Min has no answer then.
    /// </summary>
    private static string normalize(List<GridPosition> cells)
    {
        var corner = new GridPosition(cells.Min(cell => cell.x), cells.Min(cell => cell.y));
        return string.Join(' ', cells.Select(cell => cell - corner).Order(byPlace));
    }
}
