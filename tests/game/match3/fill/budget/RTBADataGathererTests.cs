/*
 * Plays one level twice to defeat and checks what this leaves behind: a table of measurements in a
 * temporary folder and the lines of the log. The test alternates between rest, which steps the
 * game until it waits for input, and swap, which makes the first move that the search finds. Both
 * attempts write to the same table, so it is read only after the second defeat.
 */
using Velmora.Engine;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Fill;
using Velmora.Game.Match3.Matching.Hints;
using Velmora.Game.Match3.Targets;
using Velmora.Tests.Game.Match3.Engine;
using Xunit;

namespace Velmora.Tests.Game.Match3.Fill.Budget;

public sealed class RTBADataGathererTests : IDisposable
{
    /// <summary>
    /// xUnit creates a new instance for each test, so a folder belongs to one test and Dispose
    /// deletes it with its contents.
    /// </summary>
    private readonly string _folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(_folder, true);

    [Fact]
    public void eachMoveOfALevelIsMeasuredAndExplained()
    {
        var lines = new List<string>();
        using var world = new World();
        world.log.handler = new Lines(lines);
        var settings = new FillSettings { measurementsFolder = _folder, isLogEnabled = true };
        var description = LevelSketch.build(3, [LevelSketch.collect(Target.CollectTypes.RED_GEM, 999)], [.. Enumerable.Repeat(".......", 7)]);
        using var level = new LevelController(new LoneLevel(description, 25, settings), new Chance(4));
        for (var i = 0; i < 2; i++)
        {
            level.startLevel();
            // The field rests before the count is read, so the last move has settled before
            // levelLost is called.
            for (rest(level); level.levelHistory.countOfMoves > 0; rest(level))
                swap(level);
            level.levelLost();
        }

        var rows = File.ReadAllLines(Path.Combine(_folder, "rtba_25,1.csv")).Select(static line => line.Split(',')).ToArray();
        // Below the header stands a row for each move: three moves give PLAY, PLAY and, for the
        // last, LOSE.
        Assert.Equal(["status", "PLAY", "PLAY", "LOSE", "PLAY", "PLAY", "LOSE"], rows.Select(static row => row[8]));
        Assert.All(rows[1..], static row => Assert.True(float.Parse(row[0]) > 0, "the field is worth something"));
        Assert.Contains(lines, static line => line.Contains("Combinaton created of type</color></b> SIMPLE", StringComparison.Ordinal));
    }

    private static void swap(LevelController level)
    {
        var move = level.commandRunner.getCommand<SearchMatchesCommand>().findAllPossibleCombinations()[0];
        level.commandFlowController.switchEntities(
            level.levelModel.getCell(move.getSwitchPosition())!, level.levelModel.getCell(move.getSwitchDestinationPosition()));
    }

    private static void rest(LevelController level)
    {
        // At least 30 frames pass even if the field already looks settled, and 3600 frames, a
        // minute of game time, are the limit.
        for (var frame = 0; frame < 30 || !level.levelModel.isGameFieldStable() || !level.commandFlowController.isWaitingUserInput(); frame++)
        {
            Assert.True(frame < 60 * 60, "The field never came to rest.");
            level.onFixedStep();
            level.onFrame(1 / 60f);
        }
    }

    private sealed class Lines(List<string> lines) : ILogHandler
    {
        public void write(LogKind kind, string message, string? stackTrace) => lines.Add(message);
    }
}
