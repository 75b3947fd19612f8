/*
 * Checks the stars event, which runs beside two picked events and hands out boxes for won levels.
 * pickBoth brings a player to the point where the stars are open, win reports levels and returns
 * the data of the last reply, and own finds a player's row in it. A box stays due in
 * rewardsToApply until openStarEvent confirms it, and the event's end depends both on that and on
 * the claims of the two picks. The tests read this from the flags, whose two usual values are the
 * constants PLAYING and FINISHED.
 */
using Newtonsoft.Json.Linq;
using Xunit;
using static Velmora.Game.Events.GameEventType;

namespace Velmora.Tests.Server.Events;

public sealed class StarsRulesTests : IDisposable
{
    private const string STARS = "getStarEvent";
    private const string PLAYING = "available joined activated";
    private const string FINISHED = "available joined completed activated";

    private readonly EventServer _town = new("designersCup", "starRush", "starsEvent", "starsEventForBeginner");

    public void Dispose() => _town.Dispose();

    [Fact]
    public void oneVariantRunsBesideTwoPicksAndOnlyWonLevelsCount()
    {
        // Neither the first request nor the single pick after it opens the stars: the flags stay
        // empty and the command answers 23.
        foreach (var pick in new[] { "getEventsStatus", "getDesignersCupEvent" })
        {
            _town.ask("a", pick, new { action = 1, currentLevel = EventServer.LEVEL });
            Assert.Equal(("", 23), (_town.flags("a", StarsEvent), code(_town.ask("a", STARS))));
        }
        pickBoth(_town, "a");
        Assert.Equal((PLAYING, ""), (_town.flags("a", StarsEvent), _town.flags("a", StarsEventForBegginers)));
        // Reports without a usable won level are accepted but add no star. The last one fails
        // because its status is a text and not the number 1.
        foreach (var levels in new object?[] { null, 7, Array.Empty<int>(), new[] { 1 }, new[] { new { status = 0 } },
            new[] { new { status = "won" } } })
            Assert.Equal(0, own(_town.ask("a", STARS, new { action = 1, levels })["data"]!, "a").Value<int>("score"));
        // Two stars are below the first box, which needs 3; the next single win reaches it.
        Assert.Empty(win("a", 2)["rewardsToApply"]!);
        var won = win("a", 1);
        Assert.Equal([3, 8, 14, 21], won["rewards"]!.Values().Select(static box => (int)box["level"]!));
        Assert.Equal((1, 221), ((int)won["rewardsToApply"]!.Single()["id"]!, (int)won["rewardsToApply"]![0]!["rewardId"]!));

        // This server offers the beginners' variant instead, and its reply carries type 1.
        using var young = new EventServer("designersCup", "starRush", "starsEventForBeginner");
        pickBoth(young, "a");
        Assert.Equal((PLAYING, 1), (young.flags("a", StarsEventForBegginers), (int)young.ask("a", STARS)["data"]!["type"]!));
    }

    [Fact]
    public void aHeatNeverGetsMoreBoxesThanItHasAndNobodyLosesOne()
    {
        // The first box needs 2 stars, the same for everybody, and exists 3 times, so "quick"
        // leaves 2 of them.
        _town.write("Server/Events/StarsEvent.json", """
            {"heatSize":30,"prizePlaces":5,"heatOpenMinutes":60,"rules":{"boxes":[
              {"fewestStars":2,"mostStars":2,"limit":3,"rewardId":221},{"fewestStars":90,"mostStars":90,"limit":-1,"rewardId":222}]}}
            """);
        pickBoth(_town, "quick");
        pickBoth(_town, "slow");
        Assert.Equal(2, (int)win("quick", 2)["rewards"]!["1"]!["left"]!);
        _town.pass(48);
        var late = win("slow", 2);
        // After 48 hours others have taken the remaining boxes. "slow" has enough stars but gets
        // nothing, and the leaderboard shows exactly 3 owners.
        Assert.Equal((0, 0), ((int)late["rewards"]!["1"]!["left"]!, late["rewardsToApply"]!.Count()));
        Assert.Equal(3, late["leaderboard"]!.Count(static row => row["receivedRewards"]!["1"] != null));
        Assert.DoesNotContain("quick", late.ToString());
        Assert.NotNull(own(win("quick", 1), "quick")["receivedRewards"]!["1"]);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void aBoxThatTheGameHasNotConfirmedKeepsTheEditionOpenForEver(bool isConfirmed)
    {
        pickBoth(_town, "a");
        var first = (int)win("a", 3)["id"]!;
        if (isConfirmed)
            _town.ask("a", "openStarEvent");
        Assert.Equal(PLAYING, _town.flags("a", StarsEvent));
        // The confirmed run goes 69 hours on, the other one 90 days, to show that no length of
        // absence closes an edition with a box still due.
        _town.pass(isConfirmed ? 69 : 24 * 90);
        _town.ask("a", "claimDesignersCupEventReward");
        _town.ask("a", "claimStarRushEvent");
        Assert.Equal(isConfirmed ? FINISHED : PLAYING, _town.flags("a", StarsEvent));
        if (!isConfirmed)
        {
            var over = win("a", 1);
            // A win after the end adds no star to the 3, and the box is still offered.
            Assert.Equal((0, 3, 1), ((int)over["cooldown"]!, (int)own(over, "a")["score"]!, over["rewardsToApply"]!.Count()));
            _town.ask("a", "openStarEvent");
        }
        // The box is confirmed on both paths by now, so after 4 more hours a new edition with a
        // higher id can begin.
        _town.pass(4);
        pickBoth(_town, "a");
        Assert.True((int)win("a", 1)["id"]! > first);
    }

    [Fact]
    public void theStarsEndWithTheLastOfThePicks()
    {
        pickBoth(_town, "tester");
        // PLAYING is checked at the start of each round, so the second round proves that the first
        // claim alone does not finish the stars.
        foreach (var (ask, claim) in new[] { ("getDesignersCupEvent", "claimDesignersCupEventReward"), ("getStarRushEvent",
            "claimStarRushEvent") })
        {
            Assert.Equal(PLAYING, _town.flags("tester", StarsEvent));
            _town.ask("tester", ask, new { action = 1, debugTimeRewind = 300_000 });
            Assert.Equal(0, code(_town.ask("tester", claim)));
        }
        Assert.Equal(FINISHED, _town.flags("tester", StarsEvent));
    }

    [Fact]
    public void onlyATesterClearsOrMovesOnAndASubEventIsNeverTheSameAgain()
    {
        pickBoth(_town, "a");
        pickBoth(_town, "tester");
        var first = win("tester", 3);
        Assert.Equal((12, 12), (code(_town.ask("a", "clearStarEvent")), code(_town.ask("a", "nextStarSubEvent"))));
        // The tester plays the variant of type 0, so a request for type 1 finds nothing to move on
        // and answers 23.
        Assert.Equal((23, 0), (code(_town.ask("tester", "nextStarSubEvent", new { type = 1 })),
            code(_town.ask("tester", "nextStarSubEvent"))));
        var second = win("tester", 1);
        // The next sub-event keeps the id of the edition but has another subId, and it starts
        // without the box of the one before.
        Assert.Equal(((int)first["id"]!, 0), ((int)second["id"]!, second["rewardsToApply"]!.Count()));
        Assert.NotEqual((int)first["subId"]!, (int)second["subId"]!);

        // Clearing type 1 leaves the running variant alone: its one star and the new one make 2.
        // Clearing type 0 with the right id empties it, so the next win counts as the first.
        _town.ask("tester", "clearStarEvent", new { type = 1 });
        Assert.Equal(2, (int)own(win("tester", 1), "tester")["score"]!);
        _town.ask("tester", "clearStarEvent", new { type = 0, id = first["id"] });
        Assert.Equal(1, (int)own(win("tester", 1), "tester")["score"]!);
    }

    private static int code(JObject reply) => (int)reply["status_code"]!;

    /// <summary>
    /// Single also checks that the player has exactly one row, since it throws for none or several.
    /// </summary>
    private static JToken own(JToken data, string deviceId) => data["leaderboard"]!.Single(row => (string)row["deviceId"]! == deviceId);

    /// <summary>
    /// The status is asked before the picks and once more after them, when the stars can count
    /// both.
    /// </summary>
    private static void pickBoth(EventServer town, string deviceId)
    {
        town.status(deviceId, DesignersCup);
        town.ask(deviceId, "getDesignersCupEvent", new { action = 1 });
        town.ask(deviceId, "getStarRushEvent", new { action = 4 });
        town.status(deviceId, DesignersCup);
    }

    /// <summary>
    /// Levels are numbered from 0 in each call, so a later call repeats numbers, and they still
    /// count: 2 wins and then 1 make 3 stars. levels must be at least 1, or there is no last reply
    /// to return.
    /// </summary>
    private JToken win(string deviceId, int levels) =>
        Enumerable.Range(0, levels)
            .Select(level => _town.ask(deviceId, STARS, new { action = 1, levels = new[] { new { level, status = 1 } } }))
            .ToList()[^1]["data"]!;
}
