/*
 * Runs seahorse races on a test server and checks who gets which prize, what happens once the
 * prizes are gone, and how often players of a given pace win one. join asks for the event status
 * and then enters a race; win reports a number of won levels and returns the last reply; prizeOf
 * reads place and gift from it. Several players share the one server and its clock, so the order
 * of their calls decides who is ahead.
 */
using Newtonsoft.Json.Linq;
using Xunit;
using static Velmora.Game.Events.GameEventType;

namespace Velmora.Tests.Server.Events;

public sealed class SeahorseRulesTests : IDisposable
{
    private const string RACE = "getSeahorseEvent";
    private const string COMPLETE = "completeSeahorseEvent";

    private readonly EventServer _town = new("designersCup", "seaHorse");

    public void Dispose() => _town.Dispose();

    [Fact]
    public void twoPlayersWhoFinishInOneSecondKeepTheirOwnPlacesAndRaceAgain()
    {
        var first = (int)join("a")["id"]!;
        Assert.Equal(first, (int)join("b")["id"]!);
        // A race that is not finished cannot be claimed, and the same code 20 answers a second
        // claim below.
        Assert.Equal(20, (int)_town.ask("a", COMPLETE)["status_code"]!);
        Assert.Equal((1, 281), prizeOf(win("b", 10)));
        // Ten levels finish the race, so the two extra wins change nothing. The clock has not
        // moved since "b" came in, and the order of the reports decides.
        Assert.Equal((2, 282), prizeOf(win("a", 12)));
        Assert.Equal(281, (int)_town.ask("b", COMPLETE)["data"]!["rewardId"]!);
        Assert.Equal((20, "available activated"), ((int)_town.ask("b", COMPLETE)["status_code"]!, _town.flags("b", Seahorse)));

        // A win without a new join belongs to no race and brings an empty leaderboard.
        Assert.Empty(win("b", 1)["leaderboard"]!);
        var second = join("b");
        Assert.Equal((true, 0, (0, 0)), ((int)second["id"]! > first, (int)second["levels"]!, prizeOf(second)));
        _town.pass(60);
        var later = win("a", 1);
        Assert.Equal((10, (2, 282)), ((int)later["levels"]!, prizeOf(later)));
        // A race has five lanes and three prizes, so two rows stay at place 0.
        Assert.Equal([0, 0, 1, 2, 3], later["leaderboard"]!.Select(static row => (int)row["receivedRewardPlace"]!).Order());
    }

    [Fact]
    public void aRaceWhosePrizesAreGoneCountsNothingAndAfterTheLastCallNoneFollows()
    {
        var lanes = join("a")["leaderboard"]!.Select(static row => (string)row["deviceId"]!).ToList();
        _town.pass(63);
        var lost = win("a", 1);
        // After 63 hours the race is over for "a" without a prize, and the late win is not
        // counted.
        Assert.Equal((true, 0, (0, 0)), ((bool)lost["finished"]!, (int)lost["levels"]!, prizeOf(lost)));
        Assert.Equal(lanes, lost["leaderboard"]!.Select(static row => (string)row["deviceId"]!));
        Assert.All(lost["leaderboard"]!, static row => Assert.Equal((int)row["score"]!, (int)row["addScore"]!));
        Assert.Equal(0, (int)_town.ask("a", COMPLETE)["data"]!["rewardId"]!);
        Assert.Equal(("available completed activated", 23),
            (_town.flags("a", Seahorse), (int)_town.ask("a", RACE, new { action = 3 })["status_code"]!));
    }

    /// <summary>A neighbour came in, then another player; and only now does the server hear of one who was before them both.</summary>
    [Fact]
    public void whoWasFirstGetsTheFirstPrizeAlsoWhenItIsToldLate()
    {
        join("a");
        join("b");
        var hours = 0;
        // The loop watches as "b", hour by hour, until a neighbour holds the first place. It
        // relies on one of them finishing.
        while (!_town.ask("b", RACE, new { action = 0 })["data"]!["leaderboard"]!.Any(static row => (int)row["receivedRewardPlace"]! == 1))
        {
            _town.pass(1);
            hours++;
        }
        Assert.Equal((2, 282), prizeOf(win("b", 10)));
        // The wins are dated one minute after the start: with 5 hours gone, secondsAgo is 5 * 3600
        // - 60 = 17940. That is before the neighbour and "b", so "a" comes first, yet "b" keeps
        // the second place it was told.
        for (var i = 0; i < 10; i++)
            _town.ask("a", RACE, new { action = 2, secondsAgo = hours * 3600 - 60 });
        Assert.Equal(((1, 281), (2, 282)), (prizeOf(win("a", 1)), prizeOf(win("b", 1))));
    }

    [Theory]
    [InlineData(8, 0.3, 0.7)]
    [InlineData(16, 0.85, 1)]
    public void prizesFollowThePlayersOwnPace(int levelsADay, double least, double most)
    {
        const int players = 40;
        var prizes = 0;
        for (var player = 0; player < players; player++)
        {
            var race = join($"p{player}");
            // Half a day's levels are played every 12 hours. At 8 a day that is 4 a visit, so the
            // tenth level falls in the third visit, 24 hours after the start; at 16 a day it falls
            // in the second, after 12.
            for (; !(bool)race["finished"]!; _town.pass(12))
                race = win($"p{player}", levelsADay / 2);
            // Sign turns any prize place into 1 and leaves 0 for none, so the sum counts winners.
            prizes += Math.Sign(prizeOf(race).place);
            _town.pass(72);
        }
        Assert.InRange((double)prizes / players, least, most);
    }

    private static (int place, int rewardId) prizeOf(JToken race) => ((int)race["receivedRewardPlace"]!, (int)race["rewardToApply"]!);

    private JToken join(string deviceId)
    {
        _town.status(deviceId, Seahorse);
        return _town.ask(deviceId, RACE, new { action = 3 })["data"]!;
    }

    /// <summary>
    /// ToList sends the requests, which Select alone would put off. levels must be at least 1,
    /// because an empty list has no last reply.
    /// </summary>
    private JToken win(string deviceId, int levels) =>
        Enumerable.Range(0, levels).Select(_ => _town.ask(deviceId, RACE, new { action = 2 })).ToList()[^1]["data"]!;
}
