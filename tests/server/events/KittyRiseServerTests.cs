/*
 * Checks the climb of Kitty Rise from both ends: what the server answers to wins, losses and
 * receipts for gifts, and how the game turns those answers into animation steps. begin writes the
 * platform rules, asks for the event status and starts a climb with a Status request, so it comes
 * first in the tests that talk to the server. ask sends one action, with a receipt where gifts
 * were paid, and parses the reply with the game's own command class. The last test uses no server
 * and checks the popup's arithmetic.
 */
using Newtonsoft.Json.Linq;
using Velmora.Game.Account.Progress;
using Velmora.Game.Events;
using Velmora.Game.Events.Kitty;
using Velmora.Game.Events.Kitty.Screens;
using Xunit;
using Request = Velmora.Game.Events.Kitty.GetKittyRiseCommand.ActionType;

namespace Velmora.Tests.Server.Events;

public sealed class KittyRiseServerTests : IDisposable
{
    private readonly EventServer _server = new("kittyRise", "designersCup");

    public void Dispose() => _server.Dispose();

    /// <summary>
    /// W is a won level, E one that was won elsewhere, L a lost one, S a request for the status, and at | the player has seen all so far.
    /// </summary>
    [Theory]
    [InlineData("1 4 8", "SS", "")]
    [InlineData("1 4 8", "WWSWW", "PLATFORM_REACHED 0-1 0 3; RISE 1-4 0 3")]
    [InlineData("1 4 8", "WWWWWWWWWWWWWW", "PLATFORM_REACHED 0-1 0 3; PLATFORM_REACHED 1-5 0 3; PLATFORM_REACHED 5-13 0 3; RISE 13-13 0 3")]
    [InlineData("1 4 8", "EWW", "PLATFORM_REACHED 0-1 0 3; RISE 1-2 0 3; RISE 2-3 0 3")]
    [InlineData("1 4 8", "WLL", "PLATFORM_REACHED 0-1 0 3; LIFE_LOST 1-1 2 1")]
    [InlineData("1 4 8", "WLLL", "PLATFORM_REACHED 0-1 0 3")]
    [InlineData("1 4 8", "LLW", "LIFE_LOST 0-0 2 1; PLATFORM_REACHED 0-1 0 1; LIVES_RESTORED 1-1 0 3")]
    [InlineData("1 4 8", "LLLWWWLWWLW",
        "PLATFORM_REACHED 0-1 0 3; RISE 1-3 0 3; LIFE_LOST 3-3 1 2; PLATFORM_REACHED 3-5 0 2; LIVES_RESTORED 5-5 0 3; LIFE_LOST 5-5 1 2; RISE 5-6 0 2")]
    [InlineData("1 4 8", "WWWWW|WWWLLL", "RISE 5-8 0 3; LIFE_LOST 8-8 3 0; FALL_TO_PLATFORM 8-5 0 0; LIVES_RESTORED 5-5 0 3")]
    [InlineData("1 4 8", "W|LWLWWW",
        "LIFE_LOST 1-1 1 2; RISE 1-2 0 2; LIFE_LOST 2-2 1 1; PLATFORM_REACHED 2-5 0 1; LIVES_RESTORED 5-5 0 3")]
    [InlineData("1 4 8", "WWWWW|SWLLWL",
        "RISE 5-6 0 3; LIFE_LOST 6-6 2 1; RISE 6-7 0 1; LIFE_LOST 7-7 1 0; FALL_TO_PLATFORM 7-5 0 0; LIVES_RESTORED 5-5 0 3")]
    [InlineData("1 1 1", "WWW", "PLATFORM_REACHED 0-1 0 3; PLATFORM_REACHED 1-2 0 3; PLATFORM_REACHED 2-3 0 3")]
    [InlineData("3 1", "WWWW", "PLATFORM_REACHED 0-3 0 3; PLATFORM_REACHED 2-4 0 3")]
    public void whatTheServerAnswersIsPlayedBackInFewSteps(string platforms, string requests, string steps)
    {
        // The numbers in platforms are the levels between one platform and the next, so "1 4 8"
        // puts platforms at levels 1, 5 and 13. A step reads as type, from-to, lives lost and
        // lives left: "LIFE_LOST 1-1 2 1" is two lives lost in one step at level 1, with one left.
        var (save, data) = (new KittyRiseSaveData(), begin(platforms));
        save.beginClimb(data);
        foreach (var letter in requests)
        {
            // Clearing drops the answers so far, so the expected steps begin with the letters
            // after the bar.
            if (letter == '|')
                save.clear();
            else if (letter == 'E')
                ask(Request.Win);
            else
                save.add(ask(letter switch { 'W' => Request.Win, 'L' => Request.Lose, _ => Request.Status }));
        }
        var actions = save.history.asAnimationActionData().excludeCasesWhenAllLivesRestoredOnPlatform(data.platforms.isPlatformReached)
            .stopAtBowls(data.getPlatformsLevels());
        // The save is emptied before the steps are compared, so they must not depend on the
        // history they were made from.
        save.clear();
        Assert.Equal(steps,
            string.Join("; ", actions.Select(static one => $"{one.actionType} {one.fromLevel}-{one.toLevel} {one.livesLost} {one.lives}")));
    }

    [Fact]
    public void aClimbStaysOpenUntilTheGameHasPaidItsGifts()
    {
        var version = begin("1 2").configVersion;
        ask(Request.Win);
        Assert.Equal(261, ask(Request.Lose).rewardToApply);
        _server.pass(24 * 60);
        // A receipt with another configVersion pays for nothing, so gift 261 is still due after 60
        // days. The climb has expired, and this win leaves the progression at 1.
        Assert.Equal((true, 261, 1), ask(Request.Win, version - 1, 1) is var late
            ? (late.isExpired(), late.rewardToApply, late.totalProgression)
            : default);
        Assert.Equal("available joined activated", _server.flags("a", GameEventType.KittyRise));
        // The receipt now names the right version and one platform, which settles the gift and
        // closes the climb.
        ask(Request.Status, version, 1);
        Assert.Equal("available", _server.flags("a", GameEventType.KittyRise));
        // A win does not open a new climb, but the Status request after it does. The old receipt
        // sent along leaves the new climb at its start, with 3 lives.
        Assert.Same(KittyRiseData.Empty, ask(Request.Win));
        Assert.Equal((0, 3, 0), ask(Request.Status, version, 1) is var next
            ? (next.totalProgression, next.lives, next.rewardToApply)
            : default);
    }

    /// <summary>The answer to the last win was lost with the line, and the game sends it again long after the end.</summary>
    [Fact]
    public void aRepeatedReportLeavesAClimbOpenOfWhoseEndThePlayerHasNotHeard()
    {
        begin("2");
        // Both calls carry the same commandKey, and isEndUntold says that the player has not heard
        // of the end. The Status request further down comes without it, and that one closes the
        // climb.
        JObject win() => _server.ask("a", GetKittyRiseCommand.name, new { action = Request.Win, commandKey = "win", isEndUntold = true });
        win();
        _server.pass(24 * 5);
        Assert.Equal(1, (int)win()["data"]!["progression"]!);
        Assert.Equal("available joined activated", _server.flags("a", GameEventType.KittyRise));
        ask(Request.Status);
        Assert.Equal("available", _server.flags("a", GameEventType.KittyRise));
    }

    [Fact]
    public void levelsShareTheStretchBetweenTwoPlatforms()
    {
        // Each stretch is 600 high, whatever its number of levels: 200 a level up to 3, 150 up to
        // 7 and 120 up to 12. Level 10 is therefore at 1200 + 3 * 120 = 1560, and level 15 stays
        // at the top, 1800.
        var util = new KittyRisePopupUtil([3, 7, 12], [], 100);
        Assert.Equal([0, 200, 600, 900, 1200, 1560, 1800, 1800], new[] { 0, 1, 3, 5, 7, 10, 12, 15 }.Select(util.getPositionByLevel));
        Assert.Equal((true, false), (util.isReachedPlatform(7, 6), util.isReachedPlatform(6, 3)));
    }

    private KittyRiseData begin(string platforms)
    {
        var plan =
            new
            {
                rules = new
                {
                    platforms = platforms.Split(' ')
                .Select(static (levels, i) => new { level = int.Parse(levels), rewardId = 261 + i })
                }
            };
        // The rules must be in place before the status is asked and the climb begins. "1 2"
        // becomes platforms of 1 and 2 levels with the gifts 261 and 262.
        _server.write("Server/Events/KittyRise.json", JObject.FromObject(plan).ToString());
        _server.status("a", GameEventType.KittyRise);
        return ask(Request.Status);
    }

    /// <summary>
    /// Zero for both paid values means that no gift is reported as paid.
    /// </summary>
    private KittyRiseData ask(Request action, int paidVersion = 0, int paidPlatforms = 0) =>
        GetKittyRiseCommand.deserialize(_server.ask("a", GetKittyRiseCommand.name, new { action, paidVersion, paidPlatforms }).ToString())
            .asKittyRiseData(action);
}
