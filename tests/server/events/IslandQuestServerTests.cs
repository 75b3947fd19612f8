/*
 * Plays the island quest against a test server and checks what a player gets back after winning,
 * losing, waiting or coming late. ask sends one action and turns the JSON reply into quest data
 * with the game's own classes, while complete claims the crystals and flags tells how the event
 * stands for player "a". xUnit builds the class anew for each test, so no quest or clock carries
 * over. Each test asks for the flags or the status before its first Join, and moves the clock with
 * pass, which counts in hours.
 */
using Velmora.Game.Events;
using Velmora.Game.Events.Island;
using Xunit;
using static Velmora.Game.Events.Island.GetIslandQuestEventCommand.ActionType;

namespace Velmora.Tests.Server.Events;

public sealed class IslandQuestServerTests : IDisposable
{
    private const int WAIT_AFTER_A_WIN = 12 * 3600;

    private readonly EventServer _server = new("islandQuest", "designersCup");

    private string flags => _server.flags("a", GameEventType.IslandQuest);

    public void Dispose() => _server.Dispose();

    [Fact]
    public void sevenWinsReachTheIslandWhoseTreasureIsSharedAndHandedOverOnce()
    {
        Assert.Equal("available", flags);
        // Who closes the invitation has not picked it.
        _server.ask("a", "pickEvents", new { events = new[] { (int)GameEventType.IslandQuest } });
        Assert.Equal("available", flags);
        // The pattern "is var" matches whatever comes, so default is not reached; it names the
        // reply for several checks in one tuple. The flags are read after the Win, which shows
        // that a win without a Join does not join.
        Assert.Equal((true, false, "available"), ask(Win) is var offer ? (offer.available, offer.joined, flags) : default);
        var state = ask(Join);
        Assert.Equal((100, 100, null), (state.getTotalPlayers(), state.getPlayersLeft(), complete()));
        for (var platform = 1; platform <= 7; platform++)
        {
            var before = state;
            state = ask(Win);
            // Whoever is still in the quest stands on the same platform as "a", so both counts
            // must agree after each win.
            Assert.Equal((platform, state.getPlayersLeft()), (state.getPlatformFor("a"), state.getPlayersOnPlatform(platform)));
            Assert.Empty(before.getLostPlayers().Except(state.getLostPlayers()));
        }
        Assert.InRange(state.getPlayersLeft(), 2, 30);
        // A loss after the seventh win takes nothing away, and 60 days later the unclaimed
        // treasure still holds the event open.
        ask(Lose);
        _server.pass(24 * 60);
        Assert.Equal("available joined activated", flags);
        Assert.Equal((7, false), ask(Win) is var late ? (late.platform, late.isPlayerLost()) : default);
        // This is whole-number division: with 7 players left, the share is 1200 / 7 = 171
        // crystals.
        Assert.Equal(1200 / state.getPlayersLeft(), complete());
        Assert.Equal((null, "available"), (complete(), flags));
    }

    [Fact]
    public void aLossEndsTheQuestAndAfterTheWaitAnotherBegins()
    {
        _ = flags;
        var first = ask(Join).id;
        ask(Win);
        var lost = ask(Lose);
        Assert.Equal((true, 1, 2, 1800), (lost.isPlayerLost(), ask(Win).platform, lost.leaderboard.Max(static row => row.platform),
            lost.timeToNextEvent));
        // Zero crystals are an accepted claim that closes the lost quest, unlike null, which is a
        // refusal. The flags come second in the tuple because they lose "joined" through that
        // claim.
        Assert.Equal((0, "available activated"), (complete(), flags));
        Assert.Equal((false, true), ask(Join) is var early ? (early.joined, early.complete) : default);
        _server.pass(0.5);
        var second = ask(Join);
        Assert.True(second is { joined: true, platform: 0, timeToNextEvent: 0 } && second.id != first && !second.isPlayerLost());
        // 31 hours outlast the quest's 1830 minutes, which are 30.5 hours, so the Win that follows
        // no longer counts.
        _server.pass(31);
        Assert.Equal((true, 0, 0), ask(Win) is var late ? (late.isExpired(), late.platform, complete()) : default);
        Assert.True(ask(Join).isActive());
    }

    /// <summary>Who sets out one evening and comes home late the next must still find the rafts.</summary>
    [Fact]
    public void theInvitationPromisesTheTimeThatTheQuestHas()
    {
        _ = flags;
        _server.pass(7);
        var promised = ask(Status).cooldown;
        Assert.Equal((promised, 1830 * 60), (ask(Join).cooldown, promised));
        _server.pass(29);
        Assert.Equal((1, 90 * 60), ask(Win) is var late ? (late.platform, late.cooldown) : default);

        // A quest ends with its round.
        ask(Lose);
        complete();
        // By now 7 + 29 + 20 = 56 hours have gone. The 12 that remain of the round are fewer than
        // the 30.5 of a full quest, so they become the cooldown.
        _server.pass(20);
        Assert.Equal((12 * 3600, 12 * 3600), (ask(Status).cooldown, ask(Join).cooldown));
    }

    [Fact]
    public void noOtherCrossingIsPromisedWhenTheRoundEndsBeforeIt()
    {
        _ = flags;
        ask(Join);
        Assert.False(ask(Lose).isLast);
        complete();
        // The round ends at hour 68, which leaves 0.2 hours. That is less than the half hour a
        // loser waits, so this loss is the last one.
        _server.pass(67.8);
        ask(Join);
        var lost = ask(Lose);
        complete();
        // The round ends in 12 minutes, and new events begin 4 hours later.
        Assert.Equal([(true, 252), (true, 252)],
            new[] { lost, ask(Status) }.Select(static one => (one.isLast, one.timeToNextEvent / 60)));
    }

    [Fact]
    public void whoHasReachedTheIslandRestsBeforeTheNextQuest()
    {
        _ = flags;
        ask(Join);
        for (var i = 0; i < 7; i++)
            ask(Win);
        Assert.True(complete() > 0);
        // During the wait a Join starts nothing and returns the finished quest, still marked as
        // won.
        Assert.Equal((WAIT_AFTER_A_WIN, true, true), ask(Join) is var early
            ? (early.timeToNextEvent, early.isPlayerWin(), early.complete)
            : default);
        _server.pass(WAIT_AFTER_A_WIN / 3600.0);
        Assert.Equal((0, true), ask(Join) is var next ? (next.platform, next.isActive()) : default);
    }

    [Fact]
    public void playersWhoSetOutTogetherSeeEachOtherButNoDeviceId()
    {
        foreach (var player in new[] { "a", "b" })
        {
            _server.status(player, GameEventType.IslandQuest);
            ask(Join, player);
        }
        ask(Lose, "b");
        var rows = ask(Status).leaderboard;
        // The one lost row is that of "b", and a player's own row comes first.
        Assert.Equal((100, 1, true), (rows.Count, rows.Count(static row => row.lose), rows[0].player));
        Assert.DoesNotContain(rows, static row => row.deviceId == "b");
    }

    private IslandQuestData ask(GetIslandQuestEventCommand.ActionType action, string player = "a") =>
        IslandQuestDataRequester.createData(
            GetIslandQuestEventCommand.deserialize(_server.ask(player, GetIslandQuestEventCommand.name, new { action }).ToString()));

    /// <summary>The crystals that are handed over; null for a refusal.</summary>
    private int? complete() => _server.ask("a", CompleteIslandQuestEventCommand.name) is var reply && (int)reply["status_code"]! == 0
        ? (int)reply["data"]!["crystals"]!
        : null;
}
