/*
 * Plays real levels without a screen by stepping a LevelController frame by frame and making the
 * hinted swap whenever the flow waits for input. The JSON of a level is read from the built-in
 * content, and one shared loop plays until the level ends, the move budget is spent, no move is
 * found or the frame cap is reached. On top of that loop the tests check that levels do not get
 * stuck, that one seed gives one game even with others running in parallel, and that 25 moves stay
 * within a time bound. Each run has its own controller and its own seeded Chance.
 */
using System.Diagnostics;
using Velmora.Engine;
using Velmora.Game.Content;
using Velmora.Game.Core.Json;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;
using Xunit;

namespace Velmora.Tests.Game.Match3.Engine;

[Collection(nameof(Alone))]
public class WholeLevelTests
{
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void levelIsPlayedToItsEndByItsHints(int id)
    {
        var description = read(id);
        for (ulong seed = 1; seed <= 10; seed++)
        {
            using var controller = new LevelController(new LoneLevel(description, id), new Chance(seed));
            controller.startLevel();
            // The budget is the level's own number of moves, read after the start, so the state of
            // the level ends the game before the budget does.
            play(controller, controller.levelHistory.countOfMoves);

            // What fails here is a level still in play with moves left, because the search found
            // no move or the frame cap ran out.
            Assert.True(controller.levelHistory.countOfMoves == 0 || controller.isWinPending
                || controller.currentStatus != SessionStatus.PLAY,
                $"seed {seed} got stuck with {controller.levelHistory.countOfMoves} moves left");
            Assert.All(controller.levelModel.getAllCells(),
                cell => Assert.True(cell.entity != null || cell.isBlockByCellModifier() || isShutOff(cell)));
        }

        // Nothing falls past the boxes above a cell.
        static bool isShutOff(Cell cell) =>
            !Enumerable.Range(-1, 3).Any(x => cell.levelModel.getCell(cell.positionInModel + (x, -1)).hasEntity());
    }

    [Fact]
    public void sameChanceGivesTheSameGameWhateverRunsBesideIt()
    {
        var description = read(1);
        var expected = replay();
        var sideBySide = new string[8];
        // Each run writes only its own slot of the array, so the threads need no lock.
        Parallel.For(0, sideBySide.Length, i => sideBySide[i] = replay());
        Assert.All(sideBySide, field => Assert.Equal(expected, field));

        string replay()
        {
            using var controller = new LevelController(new LoneLevel(description), new Chance(7));
            controller.startLevel();
            play(controller, 10);
            return string.Join('/', Match3.Model.FieldSketch.draw(controller.levelModel));
        }
    }

    [Fact]
    public void twentyFiveMovesAreSoonPlayed()
    {
        var description = read(1);
        description.countOfMoves = 25;
        // A goal of 1000 keeps the level from being won before the 25 moves are made.
        description.LT![0].limit = 1000;
        var fastest = double.MaxValue;
        // A machine that is busy with other things gets more tries.
        for (ulong seed = 1; seed <= 100 && fastest > 100; seed++)
        {
            var watch = Stopwatch.StartNew();
            using var controller = new LevelController(new LoneLevel(description), new Chance(seed));
            controller.startLevel();
            play(controller, 25);
            // Only the best run counts, and the loop ends as soon as one takes 100 ms or less, so
            // a single slow run does not fail the test.
            fastest = Math.Min(fastest, watch.Elapsed.TotalMilliseconds);
        }
        // The build for tests is slow, and other tests run beside this one.
        Assert.InRange(fastest, 0, 300);
    }

    private static LevelVO read(int id) => JsonMapper.read<LevelContainerVO>(BuiltInContent.readText("Data/Levels/" + id)!).data!;

    /// <summary>Makes the move that the game would hint at, and waits for its end, again and again.</summary>
    private static void play(LevelController controller, int moves)
    {
        var flow = controller.commandFlowController;
        // The cap of 36,000 frames is ten minutes of game time at 60 frames a second, and turns an
        // endless cascade into an ended loop.
        for (var frames = 0; frames < 60 * 600; frames++)
        {
            controller.onFixedStep();
            controller.onFrame(1 / 60f);
            if (controller.isWinPending || controller.currentStatus != SessionStatus.PLAY || controller.levelHistory.countOfMoves == 0)
            {
                // The level may end while pieces still fall, so the loop goes on until the field
                // is at rest and the callers can check its cells.
                if (controller.levelModel.isGameFieldStable())
                    return;
                continue;
            }
            if (!flow.isWaitingUserInput() || !controller.levelModel.isGameFieldStable())
                continue;
            // The budget is tested when the field is ready for the next move, so with 10 moves the
            // loop returns at the eleventh ready state, after the tenth cascade has settled.
            if (moves-- == 0 || !flow.searchMatchesCommandTest())
                return;
            var hint = controller.levelModel.hintCombination;
            // A hint without a cell to swap from is played from the first cell of its combination.
            flow.switchEntities(hint.switchCell ?? hint.cells[0], hint.targetCell);
        }
    }
}
