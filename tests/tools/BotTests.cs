using Velmora.Tools.Bot;
using Xunit;

namespace Velmora.Tests.Tools;

public class BotTests
{
    /// <summary>A sample of what the tool plays by the thousand.</summary>
    [Fact]
    public void everyLevelThatShipsCanBePlayedToItsEnd()
    {
        var run = new LevelRun();
        foreach (var level in LevelRun.findLevels())
        {
            var player = level % 2 == 0 ? PlayerKinds.Random : PlayerKinds.Careful;
            Assert.All(run.play(level, player, 1), game => Assert.False(game.isFaulty, $"Level {level}, {player} player, game {game.seed}: {game.outcome} {game.error}"));
        }
    }

    [Fact]
    public void whoPlaysBetterWinsMore()
    {
        var run = new LevelRun();
        var won = Enum.GetValues<PlayerKinds>().Select(player => LevelRun.findLevels().Where(level => level is 10 or 20 or 30)
            .Sum(level => run.play(level, player, 8).Count(game => game.outcome == Outcome.Won))).ToList();

        Assert.True(won[0] < won[1] && won[1] < won[2], $"random {won[0]}, greedy {won[1]}, careful {won[2]}");
    }
}
