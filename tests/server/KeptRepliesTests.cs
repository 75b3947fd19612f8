/*
 * Checks what the server stores in kept_reply so that a command repeated under the same commandKey
 * counts once. The tests send commands through an EventServer, directly or as a Guest, move its
 * clock with pass, and then compare the answers with the rows in the table. They cover the size of
 * what is kept, what a late repeat hears, and which rows remain after the clock was wrong.
 */
using Velmora.Tests.Server.Clubs;
using Velmora.Tests.Server.Events;
using Xunit;

namespace Velmora.Tests.Server;

public sealed class KeptRepliesTests
{
    /// <summary>The answer to a message is the whole chat.</summary>
    [Fact]
    public void aRepeatedMessageStandsInTheChatOnceHoweverLongThatIs()
    {
        using var town = new EventServer();
        var ann = new Guest(town.server, "Ann");
        var groupId = ann.found("Tea");
        // Halving i sends each key twice, 0, 0, 1, 1 up to 9, 9, so 20 requests make 10 messages.
        for (var i = 0; i < 20; i++)
            ann.ask("sendChatMessage", new { groupId, text = new string('a', 250), commandKey = $"{i / 2}" });
        Assert.Equal(10, ann.ask("getChat", new { groupId })["data"]!["chat"]!.Count());
        // Keeping the whole chat with each reply would take at least 250 * (1 + 2 + ... + 10) =
        // 13,750 characters, which is over the limit.
        Assert.InRange(town.server.database.find("SELECT SUM(LENGTH(data)) AS kept FROM kept_reply")!.number("kept"), 0, 10_000);
    }

    /// <summary>A report waits in a closed laptop, and arrives again after other wins.</summary>
    [Fact]
    public void aRepeatedReportCountsOnceHearsHowThingsStandAndTakesNoRoom()
    {
        using var town = new EventServer("designersCup", "starRush");
        town.ask("a", "createUser");
        town.ask("a", "getEventsStatus", new { currentLevel = EventServer.LEVEL });
        town.ask("a", "getDesignersCupEvent", new { action = 1 });
        int cupsAfter(string key) => (int)town.ask("a", "getDesignersCupEvent",
            new { action = 2, levelComplexity = 0, commandKey = key })["data"]!["cups"]!;

        var each = cupsAfter("first");
        // The tuple is evaluated from left to right, so "first" is repeated after "second" has
        // counted. It hears the present total, not the single win it was answered with before.
        Assert.Equal((2 * each, 2 * each), (cupsAfter("second"), cupsAfter("first")));
        town.pass(24);
        Assert.Equal(2 * each, cupsAfter("first"));
        // Both keys still have a row, which is how a repeat is recognised, but no answer is stored
        // in it.
        Assert.Equal(2, town.server.database.find("SELECT COUNT(*) AS kept FROM kept_reply WHERE data IS NULL")!.number("kept"));
    }

    [Fact]
    public void whatWasKeptWhileTheClockWasAheadHidesNothingOlder()
    {
        using var town = new EventServer();
        var ann = new Guest(town.server, "Ann");
        var groupId = ann.found("Tea");
        town.pass(365 * 24);
        write(15);
        town.pass(-365 * 24);
        for (var day = 0; day < 90; day++)
        {
            write(1);
            town.pass(24);
        }
        // The messages alone number 15 + 90 = 105, so this range demands that many old replies are
        // gone while the recent ones stay.
        Assert.InRange(town.server.database.find("SELECT COUNT(*) AS kept FROM kept_reply")!.number("kept"), 40, 50);

        void write(int messages)
        {
            // The clock tells the days apart and i the messages of one moment, so no key repeats.
            for (var i = 0; i < messages; i++)
                ann.ask("sendChatMessage", new { groupId, text = "Hello", commandKey = $"{town.now} {i}" });
        }
    }
}
