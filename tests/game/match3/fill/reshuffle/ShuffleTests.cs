/*
 * Checks the reshuffle that follows when no move is left: that it keeps all pieces, ends in a
 * field that can be played on, respects walls and chains, and gives up when it cannot help. Most
 * tests go through run, which executes the command and advances the clock until the pieces have
 * landed, as the result arrives only then. Others call the parts that lift, place and plant pieces
 * directly. Random fields come from a seeded Chance, so a run can be repeated.
 */
using Velmora.Engine;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Fill.Reshuffle;
using Velmora.Game.Match3.Matching;
using Velmora.Game.Match3.Matching.Hints;
using Velmora.Game.Match3.Matching.Moves;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;
using Velmora.Tests.Game.Match3.Engine;
using Velmora.Tests.Game.Match3.Matching;
using Velmora.Tests.Game.Match3.Model;
using Velmora.Tools.Playtest;
using Xunit;

namespace Velmora.Tests.Game.Match3.Fill.Reshuffle;

public class ShuffleTests
{
    [Fact]
    public void shufflingGoesOnUntilThereIsAMoveAndLosesNoPiece()
    {
        var chance = new Chance(4);
        var solved = 0;
        for (var i = 0; i < 400; i++)
        {
            var level = new FieldOnlyLevel(RandomFields.create(chance, 5, 4, 6, holes: 0.2, ice: 0.1));
            var search = level.command<SearchMatchesCommand>();
            // Only fields without a move are of interest here.
            if (search.findBestMove())
                continue;
            var pieces = piecesOf(level.levelModel);

            var command = level.command<ShuffleEntitiesCommand>();
            var tries = 0;
            while (run(level, command))
            {
                // The command may succeed twice in a row at most; a third success would fail here.
                Assert.InRange(++tries, 1, 2);
                var matches = level.create<CombinationComparer>().compareAndNormalizeRawCombination(level.create<FieldCombinationSearcher>().findAllRawCombinations());
                // A match is as good as a move, since it will change the field by itself. With
                // neither, the next reshuffle is tried.
                if (!search.findBestMove() && matches.Count == 0)
                    continue;
                solved++;
                break;
            }
            Assert.Equal(pieces, piecesOf(level.levelModel));
        }
        // Guards against a test that passes because hardly any field needed a reshuffle.
        Assert.True(solved > 20);
    }

    [Fact]
    public void theFieldIsClosedWhileThePiecesFly()
    {
        var level = new FieldOnlyLevel(FieldSketch.build("RGBR", "GBRG", "BRGB"));
        var ended = false;
        level.command<ShuffleEntitiesCommand>().execute(null, _ => ended = true);

        // The flight ends between 0.6 and 0.8 seconds; the cells open and the callback comes in
        // that span.
        level.levelModel.clock.advance(0.6);
        Assert.True(level.levelModel.getCell(0, 0)!.getBlockStatus(BlockPurpose.ALL));
        Assert.False(ended);
        level.levelModel.clock.advance(0.2);
        Assert.False(level.levelModel.getCell(0, 0)!.getBlockStatus(BlockPurpose.ALL));
        Assert.True(ended);
    }

    [Theory]
    [InlineData("RGB", "GBP")]
    [InlineData("RR ", "GRB")]
    public void aFieldWithoutRoomForAMoveFails(params string[] rows)
    {
        var model = FieldSketch.build(rows);
        // Chains on all columns but the first leave just two pieces that can change places.
        foreach (var cell in model.getAllCells())
            if (cell.positionInModel.x > 0)
                cell.entity!.addModifier(new EntityModifier { type = (int)EntityModifierTypes.CHAIN });

        Assert.False(shuffle(new FieldOnlyLevel(model)));
    }

    /// <summary>
    /// The chained reds at 5 and 6 stay, so a third red at 7 would make a line, as would three in a
    /// row on the left. The free pieces R, R, R, Y and G therefore end as RGRR on the left and Y on
    /// the right.
    /// </summary>
    [Fact]
    public void noPieceMakesThreeOfAColourInARow()
    {
        var model = FieldSketch.build("RRRY RRG");
        foreach (var x in new[] { 5, 6 })
            model.getCell(x, 0)!.entity!.addModifier(new EntityModifier { type = (int)EntityModifierTypes.CHAIN });
        var shuffle = new GemShuffle(new FieldOnlyLevel(model), []);

        shuffle.liftPieces();
        shuffle.placeLeftPieces();

        Assert.Equal(["RGRR RRY"], FieldSketch.draw(model));
    }

    [Fact]
    public void theMoveThatIsPlantedCrossesNoWall()
    {
        var chance = new Chance(3);
        var planted = 0;
        for (var i = 0; i < 100; i++)
        {
            var level = new FieldOnlyLevel(RandomFields.create(chance, 3, 3, 4, walls: 0.6));
            var model = level.levelModel;
            var free = model.getAllCells().Select(cell => cell.positionInModel).ToList();
            // The field is emptied so that the shuffler can plant a move from any start; a start
            // without one is skipped.
            foreach (var cell in model.getAllCells())
                cell.entity = null;
            var shuffler = new GFF_Shuffler();
            shuffler.init(level);
            foreach (var start in free)
            {
                if (shuffler.tryToCreatePotentialCombinationOnShuffle(start.x, start.y, free) is not { } move)
                    continue;
                planted++;
                // The move is given relative to its start, so both ends are turned into positions
                // on the field before looking for a wall.
                var (to, from) = (start + move.switchPosition, move.getTargetCell(model, start)!.positionInModel);
                Assert.False(level.create<WallInCombinationChecker>().hasWallBetween(to.x, to.y, from.x, from.y, model));
            }
        }
        Assert.True(planted > 100);
    }

    [Fact]
    public void aThirdReshuffleInARowFails()
    {
        var level = new FieldOnlyLevel(FieldSketch.build("RGBR", "GBRG", "BRGB"));
        var command = level.command<ShuffleEntitiesCommand>();

        // The same command object has to run each time, as the count of reshuffles in a row goes
        // on between the calls.
        Assert.Equal([true, true, false], new[] { run(level, command), run(level, command), run(level, command) });
        // A new move starts the count afresh, and so does a match made, as the last lines show.
        level.levelHistory.setMovesCount(5);
        level.levelHistory.nextMoveStarted();
        Assert.Equal([true, true], new[] { run(level, command), run(level, command) });
        level.levelModel.matchesMade++;
        Assert.True(run(level, command));
    }

    /// <summary>Nine pieces of four colours always allow a move, however often the matches that a reshuffle makes take it away.</summary>
    [Fact]
    public void reshufflesWithMatchesBetweenThemLoseNoLevel()
    {
        var description = LevelSketch.build(25, [LevelSketch.collect(Target.CollectTypes.RED_GEM, 999)], "...", "...", "...");
        // Four colours with two pieces each make eight, so among nine pieces some colour occurs
        // three times. The goal of 999 is out of reach, so the level must end for want of moves
        // and not through a failed reshuffle.
        description.colorLimit = 4;
        // Three within one move are rare: with this seed they come.
        Assert.Equal(Outcome.OutOfMoves, new RandomPlayer(description, 845).play());
    }

    private static bool shuffle(FieldOnlyLevel level) => run(level, level.command<ShuffleEntitiesCommand>());

    private static bool run(FieldOnlyLevel level, ShuffleEntitiesCommand command)
    {
        bool? result = null;
        command.execute(null, success => result = (bool)success!);
        level.levelModel.clock.advance(0.71);
        // If the callback has not come within 0.71 seconds, there is no value and this throws.
        return result!.Value;
    }

    private static string piecesOf(LevelModel model) =>
        string.Concat(model.getAllCells().Select(cell => cell.entity!.subtype).Order());
}
