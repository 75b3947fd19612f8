using Velmora.Game.Match3.Fill.Statistics;
using Velmora.Tests.Game.Match3.Model;
using Xunit;

namespace Velmora.Tests.Game.Match3.Fill;

public class FieldStatisticsTests
{
    [Theory]
    [InlineData("vgR", "readyRocketGliderOnField 1")]
    // Of three in a row the last two are a pair.
    [InlineData("vgb", "readyGliderBombOnField 1")]
    [InlineData("bbRrr", "readyBombBombOnField 1, readyRainbowRainbowOnField 1")]
    [InlineData("bRb", "")]
    public void countsThePairsOfBonuses(string field, string expected)
    {
        var statistics = new PlayerFieldBehaviourManager();

        statistics.recordPossibleCombinationsToPlayerBehaviourData(FieldSketch.build(field), [], []);

        Assert.Equal(expected, string.Join(", ", statistics.collectedData.getCounted().OrderBy(pair => pair.Key).Select(pair => $"{pair.Key} {pair.Value}")));
    }
}
