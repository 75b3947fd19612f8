/*
 * Checks MatchSearcher, which finds the moves open to the player, on drawn fields and on random
 * ones. A found move lists its pieces where they stand before the swap; targetCell holds the piece
 * that moves and switchCell is where it goes. The random test takes each reported move, carries it
 * out with RandomFields.matchesAfterSwap and asks the real match search whether a fitting match
 * appears.
 */
using Velmora.Engine;
using Velmora.Game.Match3.Matching;
using Velmora.Game.Match3.Matching.Moves;
using Velmora.Game.Match3.Model;
using Velmora.Tests.Game.Match3.Model;
using Xunit;

namespace Velmora.Tests.Game.Match3.Matching;

public class MatchSearcherTests
{
    [Fact]
    public void findsTheOnlyMove()
    {
        var model = FieldSketch.build("BRG", "RYR", "GBY");

        // The red at (1,0) goes down to (1,1) and completes the middle row. Mind the roles: here
        // targetCell is where the piece comes from, while in a hint targetCell is where it goes.
        var move = Assert.Single(new FieldOnlyLevel(model).create<MatchSearcher>().findAllPossiblesCombinationsOnField(false));

        Assert.Equal((BonusTypes.SIMPLE, GemColors.RED), (move.type, move.color));
        // The order of the cells is left open, so they are sorted by x, which differs for all
        // three.
        Assert.Equal([(0, 1), (1, 0), (2, 1)], move.cells.Select(cell => cell.positionInModel).OrderBy(p => p.x).Select(p => (p.x, p.y)));
        Assert.Equal(((1, 0), (1, 1)), ((GridPosition, GridPosition))(move.targetCell!.positionInModel, move.switchCell!.positionInModel));
    }

    /// <summary>
    /// The coordinates name the piece that moves. In "RR./R.R" the red at (2,1) could go up for a
    /// plain row of three or left to close a square, and the square wins as GLIDER.
    /// </summary>
    [Theory]
    [InlineData("RR.RR/..R..", 2, 1, BonusTypes.RAINBOW)]
    [InlineData("RR.R./..R..", 2, 1, BonusTypes.ROCKET_V)]
    [InlineData("R../R../.R./R..", 1, 2, BonusTypes.ROCKET_H)]
    [InlineData("RR.R/..R./..R.", 3, 0, BonusTypes.BOMB)]
    [InlineData("RR./R.R", 2, 1, BonusTypes.GLIDER)]
    public void findsTheStrongestMoveOfACell(string field, int x, int y, BonusTypes expected) =>
        Assert.Equal(expected, new FieldOnlyLevel(FieldSketch.build(field.Split('/'))).create<MatchSearcher>().findCombinationByCell((x, y))?.type);

    [Fact]
    public void everyMoveItFindsMakesAMatch()
    {
        var chance = new Chance(11);
        var moves = 0;
        for (var i = 0; i < 300; i++)
        {
            var level = new FieldOnlyLevel(RandomFields.create(chance, 7, 6, 4, holes: 0.05, walls: 0.2, ice: 0.1));
            var searcher = level.create<MatchSearcher>();
            var all = new List<Combination>();
            // The event delivers all moves found and the return value only those kept, so the
            // handler has to be in place before the search runs.
            searcher.sendAllPossibleCombinations += found => all.AddRange(found);

            var kept = searcher.findAllPossiblesCombinationsOnField(false);

            Assert.All(all, move => Assert.True(move.targetCell!.entity!.canBeSwiched()));
            // The real match may take in more pieces than the move's pattern and so be of another
            // kind; colour, destination and the bound on its priority must still hold.
            foreach (var move in all)
                Assert.Contains(RandomFields.matchesAfterSwap(level, move.targetCell!, move.switchCell!),
                    match => match.color == move.color && match.cells.Contains(move.switchCell!) && BonusPriority.of(match.type) <= BonusPriority.of(move.type));
            // Kept moves share no cell with each other, so the count stays the same once
            // duplicates are dropped.
            var cells = kept.SelectMany(move => move.cells).ToList();
            Assert.Equal(cells.Distinct().Count(), cells.Count);
            Assert.All(kept, move => Assert.Contains(move, all));
            moves += kept.Count;
        }
        // Guards against an empty pass: without any moves the checks above would all succeed.
        Assert.True(moves > 300);
    }

    /// <summary>The refill looks for moves while boxes open.</summary>
    [Fact]
    public void aBoxThatHasJustOpenedIsInNobodysWay()
    {
        var model = FieldSketch.build("BRG", "RYR", "GBY");
        // One searcher serves both searches, so anything it remembered about the closed box would
        // show up in the second.
        var searcher = new FieldOnlyLevel(model).create<MatchSearcher>();
        var box = new CellModifier { type = (int)CellModifierTypes.WOOD_BOX, hp = 1 };
        model.getCell(1, 1)!.addModifier(box);
        Assert.Empty(searcher.findAllPossiblesCombinationsOnField(false));

        model.getCell(1, 1)!.removeModifier(CellModifierTypes.WOOD_BOX);
        Assert.Single(searcher.findAllPossiblesCombinationsOnField(false));
    }

    [Fact]
    public void aWallBetweenTheSwappedCellsForbidsTheMove()
    {
        var model = FieldSketch.build("BRG", "RYR", "GBY");
        // The only move of this field goes from (1,0) down to (1,1) and so crosses the upper side
        // of (1,1).
        model.getCell(1, 1)!.initCellWalls(Directions.UP);

        Assert.Empty(new FieldOnlyLevel(model).create<MatchSearcher>().findAllPossiblesCombinationsOnField(false));
    }
}
