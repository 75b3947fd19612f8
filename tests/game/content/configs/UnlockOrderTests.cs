using Velmora.Engine;
using Velmora.Game.Content.Configs;
using Velmora.Tools.Bot;
using Xunit;

namespace Velmora.Tests.Game.Content.Configs;

/// <summary>A player meets one new thing at a time.</summary>
public class UnlockOrderTests
{
    private const int QUIET_LEVELS = 3;

    /// <summary>Up to here every level has a lesson.</summary>
    private const int SCHOOL = 11;

    private readonly FeatureUnlockConfig _unlocks;

    public UnlockOrderTests()
    {
        using var world = new World();
        _unlocks = new EmbeddedConfigProvider().getConfig<FeatureUnlockConfig>();
    }

    [Fact]
    public void whatOpensAPopupKeepsAwayFromTheOthersAndFromLessons()
    {
        var road = new Road();
        int[] won =
        [
            _unlocks.dailySpin, _unlocks.piggyBank, _unlocks.designersCup, _unlocks.groups, _unlocks.starsEventForBeginner,
            _unlocks.doubleOffers, _unlocks.generator, _unlocks.boosterBonus, _unlocks.kittyRise, _unlocks.starsEvent, _unlocks.rateUsFirst,
            _unlocks.seaHorse, _unlocks.clubChallange, _unlocks.islandQuest, _unlocks.rateUsSecond,
        ];
        Array.Sort(won);

        Assert.DoesNotContain(won.Zip(won.Skip(1)), pair => pair.Second - pair.First <= QUIET_LEVELS);
        Assert.DoesNotContain(won, level => level + 1 > SCHOOL && road.hasLesson(level + 1));
        Assert.Contains(won[^1] + 1, road.levels);
    }

    [Fact]
    public void whatIsOfNoUseAloneComesTogether()
    {
        // Two events are picked, which takes three.
        Assert.Equal((_unlocks.designersCup, _unlocks.designersCup), (_unlocks.starRush, _unlocks.birdieBounty));
        Assert.Equal((_unlocks.groups, _unlocks.groups), (_unlocks.clubsIcon, _unlocks.messages));
    }
}
