/*
 * Checks how rounds of events open, run, end and pay out when the clock jumps, reports come late
 * or content changes. The tests send JSON commands through EventServer or Guest, and look directly
 * into the database, the calendar and the neighbours where a reply would not show enough.
 * Typically pickBoth joins the cup and the race, wins are reported, hours pass, and replies or
 * flags are compared. The hours follow one timetable: the last call falls between hours 61.75 and
 * 63, play ends at 68 and the next round can open at 72. xUnit builds the class anew for each test
 * and each row of data, so nothing carries over.
 */
using Newtonsoft.Json.Linq;
using Velmora.Game.Content;
using Velmora.Game.Core.Time;
using Velmora.Game.Events;
using Velmora.Server;
using Velmora.Server.Neighbours;
using Velmora.Tests.Server.Clubs;
using Xunit;
using static Velmora.Game.Events.GameEventType;

namespace Velmora.Tests.Server.Events;

public sealed class EventMechanismTests : IDisposable
{
    private const string CUP = "getDesignersCupEvent";
    private const string RUSH = "getStarRushEvent";
    private const int HOUR = 3600;
    /// <summary>
    /// Flags are joined in the order of the reply's properties, so this text depends on their order
    /// too.
    /// </summary>
    private const string PLAYING = "available joined activated";
    private const string FINISHED = "available joined completed activated";

    /// <summary>
    /// Two events are switched on because a cup by itself is not offered.
    /// </summary>
    private readonly EventServer _town = new("designersCup", "starRush");

    public void Dispose() => _town.Dispose();

    [Fact]
    public void gamesAreToldNoEarlierTimeWhenTheMachinesClockFallsBack()
    {
        using var town = new EventServer("kittyRise");
        var before = tellTime();
        town.pass(-5);
        tellTime();
        // The clock has gone back five hours. The time told may stand still or run on by up to
        // five seconds, but not fall.
        Assert.InRange(tellTime() - before, 0, 5);

        int tellTime() => (int)town.ask("a", "getEventsStatus", new { currentLevel = EventServer.LEVEL })["ts"]!;
    }

    /// <summary>The machine begins with a clock that is hours behind, and hears the time only after a while.</summary>
    [Fact]
    public void aClockThatIsSetRightAgainLeavesTheGamesTimeRight()
    {
        using var town = new EventServer("kittyRise");
        var passed = 0.0;
        // This second server shares the town's clock and content but reads the seconds passed from
        // a variable, so the test can move the clock and the real lapse of time apart.
        using var server = new GameServer(town.server.options with { passedSeconds = () => passed });
        var player = new Guest(server, "Ann");
        var start = tellTime();
        foreach (var (correction, hours) in new[] { (-5, 0), (0, 1), (2, 2), (3, 4), (0, 5) })
        {
            // An hour really passes in each step, while the clock ends up at -4, -3, 0, 4 and 5
            // hours from the start. The time told is 0, 1, 2, 4 and 5: it stands still at the
            // setback, runs on by the hour, and follows the clock again once that is ahead.
            passed += 3600;
            town.pass(1 + correction);
            // This answer is dropped and only the next one compared.
            tellTime();
            Assert.Equal(3600 * hours, tellTime() - start);
        }

        int tellTime() => (int)player.ask("getEventsStatus", new { currentLevel = EventServer.LEVEL })["ts"]!;
    }

    /// <summary>A modified game asks as if it were two days ago.</summary>
    [Fact]
    public void everybodyGetsAWholeRoundWhateverMomentSomebodyNames()
    {
        _town.status("a", DesignersCup);
        _town.pass(24 * 8);
        _town.ask("eve", "getEventsStatus", new { currentLevel = EventServer.LEVEL, secondsAgo = 48 * HOUR });
        // The old round is over and Eve's request opens the next. Were it dated 48 hours back,
        // only 20 of the 68 hours of play would be left for everybody else.
        Assert.Equal(TimeUtils.toUnix(_town.now),
            _town.server.database.find("SELECT starts FROM event_round ORDER BY id DESC LIMIT 1")!.number("starts"));
    }

    [Fact]
    public void nothingIsOfferedBeforeItsLevelOrWithoutASecondEvent()
    {
        // EventServer unlocks its events at 10, which means above it: 10 is too low and 11 is
        // enough.
        Assert.Equal("", _town.flags("a", DesignersCup, level: 10));
        Assert.Equal(23, code(_town.ask("a", CUP, new { action = 1 })));
        Assert.Equal("available", _town.flags("a", DesignersCup, level: 11));

        using var lonely = new EventServer("designersCup");
        Assert.Equal("", lonely.flags("a", DesignersCup));
    }

    /// <summary>A game that ended with a win, or lost its line, tells of it at its next start.</summary>
    [Fact]
    public void aLevelOfWhichTheServerHearsLateCountsAsOfItsOwnMoment()
    {
        pick("a");
        _town.pass(60);
        // At hour 60 a win from hour 50 counts, but the 8 hours left of 68 are reckoned from now
        // and not from the win.
        Assert.Equal((2, 8 * HOUR), win(secondsAgo: 10 * HOUR, "first"));
        _town.pass(9);
        // The edition is over, and this was won before.
        Assert.Equal((4, 0), win(secondsAgo: 2 * HOUR, "second"));
        // At hour 69 the win dated to hour 67 has counted. Told again under the same key it adds
        // nothing, even with another moment, and the third is dated after the end.
        Assert.Equal((4, 0), win(secondsAgo: 3 * HOUR, "second"));
        Assert.Equal((4, 0), win(secondsAgo: 0, "third"));

        _town.ask("a", "claimDesignersCupEventReward");
        _town.pass(24 * 8);
        pick("a");
        _town.pass(1);
        // One hour after joining the new cup, a win of two hours ago lies before the joining and
        // adds nothing, while one of half an hour ago counts.
        Assert.Equal((0, 67 * HOUR), win(secondsAgo: 2 * HOUR, "fourth"));
        Assert.Equal((2, 67 * HOUR), win(secondsAgo: HOUR / 2, "fifth"));

        (int cups, int cooldown) win(int secondsAgo, string commandKey) =>
            _town.ask("a", CUP, new { action = 2, levelComplexity = 1, secondsAgo, commandKey, onlyAsks = true })["data"] is var reply
                ? ((int)reply!["cups"]!, (int)reply["cooldown"]!)
                : default;

        // Unlike pickBoth, this names the two events with pickEvents and then joins only the cup.
        void pick(string player)
        {
            _town.status(player, DesignersCup);
            _town.ask(player, "pickEvents", new { events = new[] { (int)DesignersCup, (int)StarRush } });
            _town.ask(player, CUP, new { action = 1 });
        }
    }

    /// <summary>After a month the server has forgotten which levels it has counted.</summary>
    [Fact]
    public void aReportThatComesAgainAfterAMonthCountsOnce()
    {
        _town.status("a", DesignersCup);
        _town.ask("a", "pickEvents", new { events = new[] { (int)DesignersCup, (int)StarRush } });
        _town.ask("a", CUP, new { action = 1 });
        for (var i = 0; i < 100; i++)
            win(secondsAgo: 0, $"{i}");
        // The prize waits for the player.
        _town.pass(31 * 24);
        // This names the very moment at which key "0" was first counted, and must not make 202 of
        // the 200. The next report has a new key, but its moment lies long after the end.
        Assert.Equal(200, win(secondsAgo: 31 * 24 * HOUR, "0"));
        Assert.Equal(200, win(secondsAgo: 0, "late"));

        int win(int secondsAgo, string commandKey) =>
            (int)_town.ask("a", CUP, new { action = 2, levelComplexity = 1, secondsAgo, commandKey })["data"]!["cups"]!;
    }

    /// <summary>A modified game says of all that it does that it was yesterday.</summary>
    [Fact]
    public void nobodyEntersARaceInHindsight()
    {
        _town.status("ann", StarRush);
        _town.ask("ann", "pickEvents", new { events = new[] { (int)DesignersCup, (int)StarRush } });
        _town.ask("ann", RUSH, new { action = 4 });
        _town.status("eve", StarRush);
        // After the last call.
        _town.pass(65);
        // At hour 65 this names hour 1, when the race was still open. The real hour must decide
        // about joining, or Eve could enter with her wins already known.
        const int secondsAgo = 64 * HOUR;
        _town.ask("eve", "pickEvents", new { events = new[] { (int)DesignersCup, (int)StarRush }, secondsAgo });
        _town.ask("eve", RUSH, new { action = 4, secondsAgo });
        for (var i = 0; i < 40; i++)
            _town.ask("eve", RUSH, new { action = 2, secondsAgo });
        Assert.DoesNotContain("joined", _town.flags("eve", StarRush));
        // The one seat is Ann's.
        Assert.Equal(1, _town.server.database.find("SELECT COUNT(*) AS players FROM event_seat")!.number("players"));
    }

    /// <summary>What was won before the end counts late too, until somebody else has been told of their prize.</summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void aNamedPrizeIsTakenFromNobodyByALateReport(bool isNamed)
    {
        foreach (var player in new[] { "ann", "eve" })
        {
            _town.status(player, DesignersCup);
            _town.ask(player, "pickEvents", new { events = new[] { (int)DesignersCup, (int)StarRush } });
            _town.ask(player, CUP, new { action = 1 });
        }
        for (var i = 0; i < 300; i++)
            _town.ask("ann", CUP, new { action = 2, levelComplexity = 1 });
        _town.pass(70);
        // Asking for Ann's prize is what names it, so this call alone makes the difference between
        // the two cases. She has 600 cups at hour 70, and Eve's 301 wins, dated to hour 50, would
        // make 602.
        var best = isNamed ? prizeOfAnn() : 0;
        for (var i = 0; i < 301; i++)
            _town.ask("eve", CUP, new { action = 2, levelComplexity = 1, secondsAgo = 20 * HOUR });
        // Where nothing was named, best is 0, so this asks only that Ann has some prize, and Eve's
        // 602 cups show that her wins counted. Where it was named, Ann's prize must stay as told
        // and Eve is left with 0.
        Assert.Equal(isNamed, prizeOfAnn() == best);
        Assert.Equal(isNamed ? 0 : 602, (int)_town.ask("eve", CUP, new { action = -1 })["data"]!["cups"]!);

        int prizeOfAnn() => (int)_town.ask("ann", CUP, new { action = -1 })["data"]!["rewardToApply"]!["rewardId"]!;
    }

    /// <summary>The first to have all stars is told at once that the race is theirs.</summary>
    [Theory]
    [InlineData(false, 211), InlineData(true, 0)]
    public void aRaceIsWonByOnlyOneWhateverIsToldLate(bool isWon, int rewardOfEve)
    {
        foreach (var player in new[] { "ann", "eve" })
        {
            _town.status(player, StarRush);
            _town.ask(player, "pickEvents", new { events = new[] { (int)DesignersCup, (int)StarRush } });
            _town.ask(player, RUSH, new { action = 4 });
        }
        _town.pass(2);
        if (isWon)
            win("ann", secondsAgo: 0);
        _town.pass(0.5);
        // Told at hour 2.5, Eve's wins are dated to 1.5, before Ann's at hour 2. The order of
        // telling decides all the same: once Ann has won, the earlier date gains Eve nothing.
        win("eve", secondsAgo: HOUR);
        Assert.Equal((isWon ? 211 : 0, rewardOfEve), (prizeOf("ann"), prizeOf("eve")));

        void win(string player, int secondsAgo)
        {
            // The count only has to reach the last star; reports beyond it do no harm.
            for (var i = 0; i < 25; i++)
                _town.ask(player, RUSH, new { action = 2, secondsAgo });
        }

        int prizeOf(string player) => (int)_town.ask(player, RUSH, new { action = 0 })["data"]!["rewardIdToApply"]!;
    }

    /// <summary>The report of the last star has found no line, and the prizes of the other events are taken before it does.</summary>
    [Fact]
    public void aStarCountsAlsoWhenItIsToldAfterTheOtherEventsAreClosed()
    {
        using var town = new EventServer("designersCup", "starRush", "starsEvent");
        town.status("ann", StarsEvent);
        town.ask("ann", "pickEvents", new { events = new[] { (int)DesignersCup, (int)StarRush } });
        town.ask("ann", CUP, new { action = 1 });
        town.ask("ann", RUSH, new { action = 4 });
        town.status("ann", StarsEvent);
        Assert.Single(win(7, secondsAgo: 0));
        town.pass(70);
        town.ask("ann", "claimDesignersCupEventReward");
        town.ask("ann", "claimStarRushEvent");
        // Seven stars brought the first reward. The eighth is dated to hour 10 and told at hour
        // 70, after both other prizes are taken, and must still bring the second.
        Assert.Equal(2, win(1, secondsAgo: 60 * HOUR).Count());

        JToken win(int times, int secondsAgo)
        {
            JObject reply = [];
            // Only the rewards of the last reply are returned, so times must be at least 1.
            for (var i = 0; i < times; i++)
                reply = town.ask("ann", "getStarEvent", new { action = 1, levels = new[] { new { level = i, status = 1 } }, secondsAgo });
            return reply["data"]!["rewardsToApply"]!;
        }
    }

    /// <summary>A round lasts three days, in which a keen player reaches what they could not pick when it began.</summary>
    [Fact]
    public void anEventThatOpensDuringARoundIsOfferedAtOnceAndInTheNextRoundFirst()
    {
        using var town = new EventServer("designersCup", "starRush", "birdieBounty", "seaHorse", "islandQuest", "kittyRise");
        // EventServer has unlocked all six at 10. This version raises kittyRise to 50, so that
        // level 48 lies below it and 51 above.
        town.write("Configs/featureUnlock.json", JObject.FromObject(new
        {
            name = "featureUnlock", version = 2, designersCup = 10, designersCupStatus = true, starRush = 10, starRushStatus = true,
            birdieBounty = 10, birdieBountyStatus = true, seaHorse = 10, seaHorseStatus = true, islandQuest = 10, islandQuestStatus = true,
            kittyRise = 50, kittyRiseStatus = true,
        }).ToString());
        town.server.lookForNewContent();

        var others = pickTwo("a");
        Assert.Equal("", town.flags("a", KittyRise, level: 50));
        Assert.Equal("available justOpened", town.flags("a", KittyRise, level: 51));
        // The request also names what was left over from the first pick, but only the newly opened
        // event is activated.
        town.ask("a", "pickEvents", new { events = others.Append((int)KittyRise) });
        Assert.Equal("available activated", town.flags("a", KittyRise, level: 51));
        Assert.All(others, type => Assert.Equal("", town.flags("a", (GameEventType)type, level: 51)));

        // Another reaches it too late for that round, and finds it among the four of each next one.
        pickTwo("b");
        // At hour 63 the last call is over. Each step of 73 hours then outlasts a round and its
        // break, 72 together, so every look meets a new round.
        town.pass(63);
        Assert.Equal("", town.flags("b", KittyRise, level: 51));
        for (var round = 0; round < 6; round++)
        {
            town.pass(73);
            Assert.Equal("available", town.flags("b", KittyRise, level: 51));
        }

        int[] pickTwo(string player)
        {
            int[] all = [(int)DesignersCup, (int)StarRush, (int)BirdieBounty];
            // A round may leave out one of these three, so the pick is made from what this player
            // sees. The slice below throws when fewer than two are offered.
            var offered = all.Where(type => town.flags(player, (GameEventType)type, level: 48) == "available").ToArray();
            town.ask(player, "pickEvents", new { events = offered[..2] });
            town.status(player, KittyRise, level: 48);
            return [.. all.Except(offered[..2])];
        }
    }

    [Fact]
    public void aPlayerStaysInTheirRoundUntilTheyHaveClosedWhatTheyJoined()
    {
        var first = pickBoth("a");
        winCup("a", 60);
        _town.pass(24 * 40);

        // Forty days later the player still sees the old round. The cup, whose prize is unclaimed,
        // counts as being played, and the race without a star as completed.
        Assert.Equal(PLAYING, _town.flags("a", DesignersCup));
        Assert.Equal(FINISHED, _town.flags("a", StarRush));
        // A win told now adds nothing: 60 levels at 2 cups each remain 120, under the old id.
        var over = _town.ask("a", CUP, new { action = 2 })["data"]!;
        Assert.Equal((first, 0, 120, 201), ((int)over["id"]!, (int)over["cooldown"]!, (int)over["cups"]!,
            (int)over["rewardToApply"]!["rewardId"]!));

        Assert.Equal(201, (int)_town.ask("a", "claimDesignersCupEventReward")["data"]!["rewardId"]!);
        Assert.Equal(20, code(_town.ask("a", "claimDesignersCupEventReward")));
        // A request that was meant for the old cup enters nobody in the new one.
        Assert.Equal(23, code(_town.ask("a", CUP, new { action = 1 })));
        // Only after the claim does the same player see a new round, with a higher id.
        Assert.Equal("available", _town.flags("a", DesignersCup));
        Assert.True((int)_town.status("a", DesignersCup)["id"]! > first);
    }

    [Fact]
    public void betweenRoundsAndAfterTheLastCallThereIsACountdown()
    {
        pickBoth("a");
        Assert.Equal(20, code(_town.ask("a", "claimDesignersCupEventReward")));
        // At hour 61.75 "slow" still gets into the cup, and at hour 63 that lets them into the
        // race of the same round too. "late" comes new at hour 63, finds the race completed and is
        // refused with 23.
        _town.pass(61.75);
        _town.status("slow", DesignersCup);
        _town.ask("slow", CUP, new { action = 1 });
        _town.pass(1.25);
        Assert.Equal(0, code(_town.ask("slow", RUSH, new { action = 4 })));
        Assert.Equal("available completed", _town.flags("late", StarRush));
        Assert.Equal(23, code(_town.ask("late", RUSH, new { action = 4 })));

        _town.pass(6);
        // At hour 69 the claim that was refused during play succeeds, with prize 0 because nothing
        // was won. Three hours to go make a round of 72.
        Assert.Equal(0, (int)_town.ask("a", "claimDesignersCupEventReward")["data"]!["rewardId"]!);
        Assert.Equal(FINISHED, _town.flags("a", DesignersCup));
        Assert.Equal(3 * 3600, (int)_town.status("a", DesignersCup)["timeToNextEvent"]!);
        _town.pass(3);
        Assert.Equal("available", _town.flags("late", StarRush));
    }

    [Fact]
    public void aClockThatFallsBackTakesNothingBack()
    {
        pickBoth("a");
        _town.pass(30);
        var before = _town.ask("a", CUP, new { action = 1 })["data"]!;
        _town.pass(-500);
        // The whole reply must be the same, not just its cooldown. The next hour then counts from
        // the time last told, although the clock is still 499 hours behind.
        Assert.True(JToken.DeepEquals(before, _town.ask("a", CUP, new { action = 1 })["data"]));
        _town.pass(1);
        Assert.Equal((int)before["cooldown"]! - 3600, (int)_town.ask("a", CUP, new { action = 1 })["data"]!["cooldown"]!);
    }

    [Fact]
    public void twoPlayersShareAHeatAndNeitherLearnsWhatLetsTheOtherIn()
    {
        _town.ask("a", "createUser");
        _town.ask("a", "uploadUserData", new { userData = new { name = "Nell", avatarId = 3 }, forceUpdate = true });
        pickBoth("a");
        pickBoth("b");
        winCup("a", 3);

        var board = _town.ask("b", CUP, new { action = 1 })["data"]!["leaderboard"]!;
        Assert.Equal(30, board.Select(static row => (string)row["deviceId"]!).Distinct().Count());
        Assert.Single(board, static row => (string)row["deviceId"]! == "b");
        Assert.Equal(("Nell", 3, 6), ((string)board[0]!["name"]!, (int)board[0]!["avatarId"]!, (int)board[0]!["score"]!));
        // "b" sees Nell under a Guid and not under the device id "a", whereas one's own row keeps
        // the device id. Cup and race show the same Guid.
        var shown = (string)board[0]!["deviceId"]!;
        Assert.True(Guid.TryParse(shown, out _));
        Assert.Contains(shown, _town.ask("b", RUSH, new { action = 1 }).ToString());
        _town.pass(1);
        pickBoth("late");
        Assert.DoesNotContain(shown, _town.ask("late", RUSH, new { action = 1 }).ToString());
        // An id read from a board, a player's or a neighbour's, is refused with 12 when it is used
        // as a device id.
        Assert.Equal(12, code(_town.ask(shown, "createUser")));
        Assert.Equal(12, code(_town.ask(Neighbourhood.get(0).id, "createUser")));
    }

    [Fact]
    public void neighboursAreCalledByRussianNamesWhereTheGameIsRussian()
    {
        _town.ask("b", "createUser");
        _town.ask("b", "uploadUserData", new { userData = new { settings = new { language = "Russian" } }, forceUpdate = true });
        pickBoth("a");
        pickBoth("b");
        var (english, russian) = (board("a"), board("b"));
        // Both boards hold the same neighbours under the same ids; only the names follow the
        // language of whoever asks.
        Assert.Equal(english.Keys.Order(), russian.Keys.Order());
        Assert.All(english.Values, static name => Assert.Matches("^[A-Za-z0-9.\\s]+$", name));
        Assert.All(russian.Values, static name => Assert.Matches("^[А-Яа-яё0-9\\s]+$", name));

        // Rows of real players are dropped by their names. One's own row bears the device id and
        // others see a Guid, so with those rows the two sets of keys would differ.
        Dictionary<string, string> board(string deviceId) => _town.ask(deviceId, CUP, new { action = 1 })["data"]!["leaderboard"]!
            .Where(static row => !((string)row["name"]!).Contains("Player") && !((string)row["name"]!).Contains("Игрок"))
            .ToDictionary(static row => (string)row["deviceId"]!, static row => (string)row["name"]!);
    }

    [Fact]
    public void onlyATesterRewindsAndResetsAndOnlyTheirOwnEntry()
    {
        pickBoth("a");
        pickBoth("tester");
        // EventServer lists "tester" among its tester devices. The rewind takes one hour from
        // their cup alone: the same request from "a" is answered without effect, and the tester's
        // race keeps its 68 hours.
        Assert.Equal(67 * 3600, (int)_town.ask("tester", CUP, new { action = 1, debugTimeRewind = 3600 })["data"]!["cooldown"]!);
        Assert.Equal(68 * 3600, (int)_town.ask("a", CUP, new { action = 1, debugTimeRewind = 3600 })["data"]!["cooldown"]!);
        Assert.Equal(68 * 3600, (int)_town.ask("tester", RUSH, new { action = 1 })["data"]!["cooldown"]!);
        Assert.Equal((12, 0), (code(_town.ask("a", "resetDesignersCupEvent")), code(_town.ask("tester", "resetDesignersCupEvent"))));
        Assert.Equal((PLAYING, "available"), (_town.flags("a", DesignersCup), _town.flags("tester", DesignersCup)));
    }

    [Fact]
    public void aRaceEndsForEverybodyWhenOneHasWonIt()
    {
        pickBoth("a");
        pickBoth("b");
        // The race takes 16 stars, and the two wins beyond them do not show in the score.
        for (var i = 0; i < 18; i++)
            _town.ask("a", RUSH, new { action = 2 });
        _town.pass(50);

        // Hour 50 lies well before the end at 68, so it is the victory of "a" and not the clock
        // that finishes the race for "b", whose win no longer counts.
        var lost = _town.ask("b", RUSH, new { action = 2 })["data"]!;
        Assert.Equal((true, 0, 0), ((bool)lost["finished"]!, (int)lost["rewardIdToApply"]!, (int)lost["currentStars"]!));
        Assert.Equal([16, 0, 0, 0, 0, 0, 0], lost["leaderboard"]!.Select(static row => (int)row["score"]!));
        _town.ask("a", "claimStarRushEvent");
        var won = _town.ask("a", RUSH, new { action = 1 })["data"]!;
        Assert.Equal((true, 211, 16), ((bool)won["complete"]!, (int)won["rewardIdToApply"]!, (int)won["currentStars"]!));
    }

    [Fact]
    public void anEditionKeepsItsPlanAndABrokenFileIsNamed()
    {
        pickBoth("a");
        // Three files get one fault each: unknown reward 77, no hours of play, and unknown reward
        // 78. EventServer does not copy generatedRewards.json, so that is written here as well.
        _town.write("Server/Events/StarRush.json", """{"heatSize":7,"rules":{"fewestStars":3,"mostStars":3,"rewardId":77}}""");
        _town.write("Server/calendar.json", """{"playHours":0}""");
        _town.write("Server/dailyLuck.json", """{"rewardIds":[341,342,343,78,345,346,347]}""");
        _town.write("Configs/generatedRewards.json", BuiltInContent.readText("Data/Configs/generatedRewards")!);
        _town.server.lookForNewContent();
        // The running race keeps the 16 stars with which it was opened, though the new file says
        // 3.
        Assert.Equal(16, (int)_town.ask("a", RUSH, new { action = 1 })["data"]!["maxStars"]!);
        // Collection pairs each fault with the check in the same place, so their order matters
        // too.
        Assert.Collection(_town.server.calendar.findFaults(),
            static fault => Assert.Contains("playHours", fault), static fault => Assert.Contains("no reward 77", fault),
            static fault => Assert.Contains("no reward 78", fault));
    }

    [Theory]
    [InlineData("\"topPositions\": [", "\"topPositions\": [,", "topPositions[0] is empty, line 8")]
    [InlineData("201", "999", "no reward 999")]
    [InlineData(", \"rewardId\": 203", "", "a prize has no rewardId")]
    [InlineData("\"from\": 3, \"to\": 3", "\"from\": 3, \"to\": 2", "without a gap")]
    [InlineData("\"from\": 4", "\"from\": 5", "without a gap")]
    [InlineData("topPositions", "topPosition", "without a gap")]
    public void aFaultyEventIsNamedAndLeftOutAndTheOthersGoOn(string right, string wrong, string fault)
    {
        using var town = new EventServer("designersCup", "starRush", "seaHorse");
        town.write("Configs/generatedRewards.json", BuiltInContent.readText("Data/Configs/generatedRewards")!);
        town.server.lookForNewContent();
        // The text to replace must stand in the built-in file exactly as in the row. Replace
        // leaves the file as it is when it finds nothing, and Single then fails for want of a
        // fault.
        town.write("Server/Events/DesignersCup.json", BuiltInContent.readText("Data/Server/Events/DesignersCup")!.Replace(right, wrong));
        Assert.Contains(fault, Assert.Single(town.server.calendar.findFaults()));
        Assert.Equal(["", "available", "available"], new[] { DesignersCup, StarRush, Seahorse }.Select(type => town.flags("a", type)));
    }

    [Fact]
    public void aLevelThatIsNoNumberChangesNothingForAnybody()
    {
        pickBoth("a");
        _town.write("Configs/featureUnlock.json",
            """{"name":"featureUnlock","version":2,"designersCup":"ten","designersCupStatus":true}""");
        _town.server.lookForNewContent();
        // The new file also leaves out starRush, yet "b" is offered the race: one bad level has
        // the whole file refused, and version 1 stays in force for the configs that games fetch.
        Assert.Equal((PLAYING, "available"), (_town.flags("a", DesignersCup), _town.flags("b", StarRush)));
        var configs = _town.ask("a", "getConfigs")["data"]!["configs"]!;
        Assert.Equal(1, (int)configs.Single(static config => (string?)config["name"] == "featureUnlock")["version"]!);
    }

    [Theory]
    [InlineData(1, 0.3, 0.7)]
    [InlineData(2, 0.85, 1)]
    [InlineData(0, 0, 0)]
    public void prizesFollowThePlayersOwnPace(int timesTheirPace, double least, double most)
    {
        const int rounds = 40, pace = 6;
        var (level, cups, races) = (EventServer.LEVEL, 0, 0);
        for (var round = 0; round < rounds; round++)
        {
            pickBoth("a", level);
            for (var day = 0; day < 3; day++)
            {
                // At 0 times their pace the player still reports one level on the first day, so
                // they have taken part and must win nothing. The other rows make 6 or 12 levels a
                // day.
                for (var i = 0; i < (timesTheirPace == 0 && day == 0 ? 1 : pace * timesTheirPace); i++)
                {
                    _town.ask("a", CUP, new { action = 2, levelComplexity = i % 6 == 5 ? 2 : 1 });
                    _town.ask("a", RUSH, new { action = 2 });
                }
                _town.pass(24);
                // The level rises by 6 a day in every row, which sets the pace against which the
                // reported wins are measured.
                _town.status("a", DesignersCup, level += pace);
            }
            // Three days have passed, so play is over and the claim is allowed. Sign turns a prize
            // into 1, so this counts rounds with a prize; 0.3 to 0.7 means 12 to 28 of 40.
            cups += Math.Sign((int)_town.ask("a", "claimDesignersCupEventReward")["data"]!["rewardId"]!);
            races += Math.Sign((int)_town.ask("a", "claimStarRushEvent")["data"]!["rewardId"]!);
        }
        Assert.All([(double)cups / rounds, (double)races / rounds], share => Assert.InRange(share, least, most));
    }

    [Fact]
    public void aNeighboursScoreNeverFallsAndKeepsItsPace()
    {
        for (var seed = 0; seed < 20; seed++)
        {
            // At 7.5 wins a day, 240 hours must end at exactly 75. The list equals its sorted self
            // only if no hour falls below the one before.
            var byHour = Enumerable.Range(0, 241).Select(hour => NeighbourPace.wins(seed, 7.5, hour * 3600)).ToList();
            Assert.Equal(byHour.Order(), byHour);
            Assert.Equal((0, 75), (byHour[0], byHour[^1]));
        }
        // Stores know them by their ids.
        Assert.Equal(("270c4a50-adfc-77cb-9757-d094654192c9", "Effie from No.\u00A05"),
            (Neighbourhood.get(0).id, Neighbourhood.get(0).name));
        Assert.Equal("Nurse Willow", Neighbourhood.get(Neighbourhood.COUNT - 1).name);
        // Names must differ within each language, so two that fall together only in translation
        // fail as well.
        foreach (var language in new[] { "English", Neighbourhood.RUSSIAN })
            Assert.Equal(Neighbourhood.COUNT, Enumerable.Range(0, Neighbourhood.COUNT)
                .Select(i => Neighbourhood.translate(Neighbourhood.get(i), language).name).Distinct().Count());
    }

    /// <param name="faces">The pictures of people that others may have; those of animals suit everybody.</param>
    [Theory]
    [InlineData("Grandpa ", 7)]
    [InlineData("Granny ", 2)]
    [InlineData("Little Teddy", 4)]
    [InlineData("Stan from", 4, 6, 7)]
    [InlineData("Effie from", 2, 3, 5, 8, 9)]
    public void neighboursLookLikeTheirNames(string name, params int[] faces)
    {
        var people = Enumerable.Range(0, Neighbourhood.COUNT).Select(Neighbourhood.get).Where(one => one.name.StartsWith(name)).ToList();
        // All accepts an empty list, so without this a beginning that fits nobody would pass.
        Assert.NotEmpty(people);
        Assert.All(people, one => Assert.Contains(one.avatarId, faces.Concat([0, 1, 10, 11])));
    }

    private static int code(JObject reply) => (int)reply["status_code"]!;

    private int pickBoth(string deviceId, int level = EventServer.LEVEL)
    {
        // The status gives the id of the cup's round, which is returned. Both joins must answer 0,
        // so a wrong hour or level fails here and not later in the test. No pickEvents is needed,
        // as joining activates the events.
        var id = (int)_town.status(deviceId, DesignersCup, level)["id"]!;
        Assert.Equal((0, 0), (code(_town.ask(deviceId, CUP, new { action = 1 })), code(_town.ask(deviceId, RUSH, new { action = 4 }))));
        return id;
    }

    private void winCup(string deviceId, int levels)
    {
        // Each level brings 2 cups, so 3 levels make 6. The replies are not checked.
        for (var i = 0; i < levels; i++)
            _town.ask(deviceId, CUP, new { action = 2, levelComplexity = 1 });
    }
}
