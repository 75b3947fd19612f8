using Velmora.Engine;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Matching.Hints;
using Velmora.Game.Match3.Targets;
using Velmora.Tests.Game.Match3.Engine;
using Xunit;

namespace Velmora.Tests.Game.Match3;

/// <summary>Levels of all shapes, with every rule of the game and a player who swaps whatever matches.</summary>
public class PlayedLevelTests
{
    [Fact]
    public void everyTurnEndsOnAFullFieldAtRest()
    {
        var chance = new Chance(21);
        var turns = 0;
        for (var i = 0; i < 60; i++)
        {
            var level = new LevelController(
                new LoneLevel(LevelSketch.build(15, [LevelSketch.collect(Target.CollectTypes.RED_GEM, 999)], randomShape(chance))),
                    new Chance(chance.next()));
            level.startLevel();
            while (true)
            {
                rest(level);
                if (level.levelHistory.countOfMoves == 0 || level.currentStatus != SessionStatus.PLAY)
                    break;
                Assert.All(level.levelModel.getAllCells(), cell => Assert.NotNull(cell.entity));
                var move = chance.pick(level.commandRunner.getCommand<SearchMatchesCommand>().findAllPossibleCombinations());
                level.commandFlowController.switchEntities(level.levelModel.getCell(move.getSwitchPosition())!,
                    level.levelModel.getCell(move.getSwitchDestinationPosition()));
                turns++;
            }
        }
        Assert.True(turns > 500, $"{turns} turns");
    }

    /// <summary>A field with holes, of which every cell can be reached from above.</summary>
    private static string[] randomShape(Chance chance)
    {
        var width = chance.range(6, 12);
        var rows = new string[chance.range(6, 10)];
        for (var y = 0; y < rows.Length; y++)
            rows[y] = string.Concat(Enumerable.Range(0, width).Select(x => !chance.happens(0.08) && isReachable(x, y) ? '.' : ' '));
        return rows;

        bool isReachable(int x, int y) =>
            rows[..y].All(row => row[x] == ' ') || rows[y - 1][Math.Max(0, x - 1)..Math.Min(width, x + 2)].Contains('.');
    }

    private static void rest(LevelController level)
    {
        for (var frame = 0; frame < 60 * 60; frame++)
        {
            if (frame > 30 && level.currentStatus != SessionStatus.PLAY
                || frame > 30 && level.levelModel.isGameFieldStable() && level.commandFlowController.isWaitingUserInput())
                return;
            level.onFixedStep();
            level.onFrame(1 / 60f);
        }
        Assert.Fail("The field never came to rest.");
    }
}
