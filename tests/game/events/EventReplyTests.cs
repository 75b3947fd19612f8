using Velmora.Game.Account.Progress;
using Velmora.Game.Events.Cup;
using Velmora.Game.Events.Island;
using Velmora.Game.Events.Rush;
using Velmora.Game.Events.Rush.Screens;
using Velmora.Game.Events.Seahorse.Data;
using Velmora.Game.Events.Stars.Data;
using Xunit;

namespace Velmora.Tests.Game.Events;

/// <summary>What the game reads out of the server's replies.</summary>
public sealed class EventReplyTests
{
    /// <summary>The server counts in wider numbers than a countdown does.</summary>
    [Theory]
    [InlineData("3000000000", int.MaxValue)]
    [InlineData("90", 90)]
    [InlineData("-5", -5)]
    public void aVeryLongTimeIsNotTakenForOneThatIsOver(string cooldown, int seconds)
    {
        var reply = $$$"""{"status_code":0,"data":{"cooldown":{{{cooldown}}}}}""";
        Assert.All(
            [
                read(reply).cooldown,
                GetStarRushEventCommand.deserialize(reply).asStarRushData().cooldown,
                IslandQuestDataRequester.createData(GetIslandQuestEventCommand.deserialize(reply)).cooldown,
                new DesignersCupData(true, GetDesignersCupEventCommand.deserialize(reply).data).cooldown,
                new SeahorseData(true, GetSeahorseEventCommand.deserialize(reply).data).cooldown,
            ],
            one => Assert.Equal(seconds, one));
    }

    [Fact]
    public void theFirstBoxIsTheOneToPayAndAnEndThatWasSeenIsNoneAnyMore()
    {
        var stars = read(
            """{"status_code":0,"data":{"cooldown":0,"rewardsToApply":[{"id":1,"rewardId":221,"iconId":5},{"id":2,"rewardId":222}]}}""");
        Assert.Equal((221, true, false), (stars.getRewardId(), stars.isEventExpired(new()),
            stars.isEventExpired(new StarsEventPersistenceData { completed = true })));
        Assert.Equal((0, false), (StarsEventData.Empty.getRewardId(), StarsEventData.Empty.isEventExpired(new())));
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(28, true)]
    [InlineData(23, false)]
    public void aRaceThatIsNotBegunYetIsOnOfferAllTheSame(int status, bool isOnOffer) =>
        Assert.Equal(isOnOffer, GetStarRushEventCommand.deserialize($$"""{"status_code":{{status}}}""").asStarRushData().available);

    [Fact]
    public void onlyNewsOfTheRaceIsAnnouncedAndTheLackOfARaceIsNotItsEnd()
    {
        var (holder, heard) = (new StarRushDataHolder(), 0);
        holder.onDataChanged += _ => heard++;
        foreach (var data in new[] { "\"id\":1", "\"id\":1", "\"id\":1,\"rewardId\":9", "\"leaderboard\":[{}]", "\"leaderboard\":[{}]" })
            holder.setData(GetStarRushEventCommand.deserialize($$$"""{"data":{{{{data}}}}}""").asStarRushData());
        Assert.Equal((3, true, false), (heard, holder.getData().isExpired(), StarRushData.Empty.isExpired()));
    }

    [Theory]
    [InlineData(false, 0, false, false)]
    [InlineData(true, 0, false, true)]
    [InlineData(true, 9, true, false)]
    public void theRaceTellsWonFromLostAndHowFarItIs(bool isFinished, int reward, bool hasWon, bool hasLost)
    {
        var screen = new StarRushDataContext();
        screen.fill(new StarRushData { finished = isFinished, rewardIdToApply = reward, currentStars = 7, maxStars = 20 });
        Assert.Equal([hasWon, hasLost, 13, 0.35f, "7/20"],
            new[] { "won", "lost", "starsLeft", "progress", "progressText" }.Select(key => screen[key]));
        Assert.Equal([true, false],
            new[] { 1, 2 }.Select(static place => new StarRushPlayerItemContext(place, me: false, null!, "", 0, 9, 20).hasReward));
    }

    private static StarsEventData read(string reply) => new(GetStarsEventCommand.deserialize(reply), static () => "me");
}
