/*
 * Checks what PlayerFieldBehaviourManager counts from three sources: bonuses lying side by side on
 * a field, conversions reported through a CombinationRecorder, and moves planted by a refill. Each
 * test starts a new manager, feeds it one source and reads collectedData, so no count carries
 * over.
 */
using Velmora.Game.Match3.Fill.Algorithm;
using Velmora.Game.Match3.Fill.Statistics;
using Velmora.Game.Match3.Matching;
using Velmora.Game.Match3.Matching.Conversion;
using Velmora.Game.Match3.Model;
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

        // The list of combinations and the refill data are empty, so the sketched field is the
        // only source of counts.
        statistics.recordPossibleCombinationsToPlayerBehaviourData(FieldSketch.build(field), [], new GFF_StandartMoveData());

        // Sorting by name makes the text independent of the counting order. Counters at zero do
        // not show up, which is why a field without pairs gives an empty string.
        Assert.Equal(expected, string.Join(", ", statistics.collectedData.getCounted().OrderBy(pair => pair.Key).Select(pair => $"{pair.Key} {pair.Value}")));
    }

    [Fact]
    public void countsOnlyMatchesThatAPlayerHasMadeByASwap()
    {
        var statistics = new PlayerFieldBehaviourManager();
        var recorder = new CombinationRecorder(statistics);
        var (start, destination) = (FieldSketch.build("R").getCell(0, 0), FieldSketch.build("R").getCell(0, 0));

        foreach (var type in new[] { BonusTypes.ROCKET_H, BonusTypes.ROCKET_V, BonusTypes.NONE })
            recorder.recordCombinationConvertion(start, destination, type);
        // Without a destination the match did not come from a swap, so it is left out. Of the
        // three calls before it NONE is left out too, and both rocket directions share one
        // counter, which gives 2.
        recorder.recordCombinationConvertion(start, null, BonusTypes.SIMPLE);

        Assert.Equal(["assembledRocket 2"], statistics.collectedData.getCounted().Select(pair => $"{pair.Key} {pair.Value}"));
    }

    [Fact]
    public void countsTheMovesThatTheRefillHasPlanted()
    {
        var statistics = new PlayerFieldBehaviourManager();
        var refill = new GFF_StandartMoveData();
        foreach (var type in new[] { BonusTypes.SIMPLE, BonusTypes.ROCKET_V, BonusTypes.ROCKET_H })
            refill.addNewCombinationData(new GFF_CombinationData { type = type });

        statistics.recordPossibleCombinationsToPlayerBehaviourData(FieldSketch.build("R"), [new Combination()], refill);

        // The planted SIMPLE and the combination passed in make two matches, and the two planted
        // rockets share one counter whatever their direction.
        Assert.Equal((2, 2), (statistics.collectedData.match3OnField, statistics.collectedData.possibleRocketOnField));
    }
}
