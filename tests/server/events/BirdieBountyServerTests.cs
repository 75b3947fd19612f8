/*
 * Plays a streak of five wins, its timed reward and its restart against a server whose clock the
 * test moves. The constructor asks for anna's events first and then for the bounty, so each story
 * begins with an empty streak. A story goes letter by letter through tell, which either moves the
 * clock or sends one action.
 */
using Newtonsoft.Json.Linq;
using Velmora.Game.Events;
using Xunit;
using static Velmora.Game.Events.Birdie.GetBirdieBountyCommand.ActionType;
using ActionType = Velmora.Game.Events.Birdie.GetBirdieBountyCommand.ActionType;

namespace Velmora.Tests.Server.Events;

public sealed class BirdieBountyServerTests : IDisposable
{
    private readonly EventServer _server = new("birdieBounty", "designersCup");

    public BirdieBountyServerTests()
    {
        _server.status("anna", GameEventType.BirdieBounty);
        send(Status);
    }

    public void Dispose() => _server.Dispose();

    /// <summary>W wins, L loses, C claims, R restarts, and a dot is twenty minutes.</summary>
    [Theory]
    [InlineData("", 0, false, 0)]
    [InlineData("WWWWL", 0, false, 0)]
    [InlineData("WWLWC", 1, false, 0)]
    [InlineData("WWWWWWLR", 5, false, 0)]
    [InlineData("WWWWWC.CLR", 5, true, 600)]
    [InlineData("WWWWWC..CW", 5, true, 0)]
    [InlineData("WWWWWC..RW", 1, false, 0)]
    public void theStreakAndItsRewardFollowWhatThePlayerDoes(string story, int wins, bool claimed, int secondsLeft)
    {
        // In "WWWWWC.CLR" the claim starts 1800 seconds, the dot takes 1200 and 600 are left; the
        // later claim, loss and restart change nothing. After two dots the time is up, yet a win
        // counts only once R has cleared the streak.
        tell(story);
        var data = send(Status);
        Assert.Equal((wins, claimed, secondsLeft), ((int)data["winsCount"]!, (bool)data["claimed"]!, (int)data["rewardCooldown"]!));
    }

    [Fact]
    public void aCompleteStreakWaitsBeyondTheEndAndItsRewardRunsWhole()
    {
        tell("WWWWW");
        _server.pass(24 * 30);
        Assert.Equal("available joined activated", _server.flags("anna", GameEventType.BirdieBounty));
        Assert.Equal(1800, (int)send(Claim)["cooldown"]!);
        // Forty minutes outlast the 1800 seconds, and only then is the old streak let go.
        tell("..");
        Assert.Equal(-1, (int)send(Status)["id"]!);
        Assert.Equal("available", _server.flags("anna", GameEventType.BirdieBounty));
        Assert.Equal(0, (int)send(Status)["winsCount"]!);
    }

    /// <summary>The line was away for the last levels, and each is told by itself.</summary>
    [Fact]
    public void aStreakFromBeforeTheEndIsToldLateLevelByLevel()
    {
        tell(".");
        _server.pass(72);
        // It is now 72 hours and 20 minutes after the start, so these wins are dated 52 hours and
        // 20 minutes in.
        for (var i = 0; i < 5; i++)
            _server.ask("anna", "getBirdieBounty", new { action = (int)Win, secondsAgo = 20 * 3600 });
        Assert.Equal(1800, (int)send(Claim)["cooldown"]!);
    }

    private void tell(string story)
    {
        foreach (var step in story)
            if (step == '.')
                _server.now = _server.now.AddMinutes(20);
            else
                send(step switch { 'W' => Win, 'L' => Lose, 'C' => Claim, _ => Restart });
    }

    private JToken send(ActionType action) => _server.ask("anna", "getBirdieBounty", new { action })["data"]!;
}
