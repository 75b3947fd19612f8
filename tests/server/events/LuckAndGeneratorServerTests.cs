/*
 * Checks the two gifts that come back with time, the daily luck and the generator, through the
 * status codes and data of the server's replies. ask and statusOf speak for the player "anna";
 * other players are named in the call. Time moves either to the second, by setting the server's
 * now, or in hours with pass. Tests with a generator write its configuration and refresh the
 * content before they create one.
 */
using Newtonsoft.Json.Linq;
using Velmora.Game.Net.Transport;
using Velmora.Server.Accounts;
using Xunit;

namespace Velmora.Tests.Server.Events;

public sealed class LuckAndGeneratorServerTests : IDisposable
{
    private const int REFUSED = (int)ClientServerAPICodes.StatusCode.REWARD_IS_NOT_AVAILABLE;

    private readonly EventServer _server = new();

    public void Dispose() => _server.Dispose();

    [Fact]
    public void luckIsClaimedOnceADayWaitsForWhoIsAwayAndBeginsAgainAfterTheSeventh()
    {
        // The eighth round expects day 1 again, and the gift follows the day: 341 on the first,
        // 347 on the seventh.
        foreach (var day in new[] { 1, 2, 3, 4, 5, 6, 7, 1 })
        {
            var today = ask("getDailyLuckV2")["data"]!;
            Assert.Equal((day, 340 + day), ((int)today["day"]!, (int)today["rewardIdToOpen"]!));
            var wait = (int)ask("claimDailyLuckV2")["data"]!["nextTimeToRequest"]!;
            // One second before the wait is over, both commands must still refuse. The reply to
            // getDailyLuckV2 carries data even then, with 0 as the gift.
            _server.now = _server.now.AddSeconds(wait - 1);
            Assert.Equal((REFUSED, REFUSED, 0),
                (statusOf("claimDailyLuckV2"), statusOf("getDailyLuckV2"), (int)ask("getDailyLuckV2")["data"]!["rewardIdToOpen"]!));
            // The last second makes the next day due. After day 3 ten more days go by, and the
            // loop still expects day 4, so an absence does not reset the row.
            _server.now = _server.now.AddSeconds(1).AddDays(day == 3 ? 10 : 0);
        }
        Assert.NotEqual(0, statusOf("setDailyLuckProgressV2", new { day = 7 }));
        _server.ask("tester", "setDailyLuckProgressV2", new { day = 7 });
        Assert.Equal(7, (int)_server.ask("tester", "getDailyLuckV2")["data"]!["day"]!);
    }

    [Fact]
    public void aGeneratorCoolsDownAndOneThatIsPaidForMeanwhileWaitsItsTurnOnce()
    {
        _server.write("Configs/generator.json",
            """{"name":"generator","version":1,"generators":[{"rewardId":5,"rewardsLimit":2},{"rewardId":6,"rewardsLimit":1}]}""");
        _server.server.content.refresh();
        Assert.All(new[] { statusOf("claimGenerator"), statusOf("createGenerator", new { id = 3 }), statusOf("getGenerator") },
            static status => Assert.NotEqual(0, status));
        Assert.Equal(0, statusOf("createGenerator", new { id = 1, purchaseId = "a" }));
        // The reply is REFUSED four times, yet "b" is kept for later: its gift 6 turns up in the
        // rewards below. It does so once, though "b" is sent twice, while the empty id and the
        // used "a" add nothing.
        foreach (var purchaseId in new[] { "", "a", "b", "b" })
            Assert.Equal(REFUSED, statusOf("createGenerator", new { id = 2, purchaseId }));

        var rewards = new List<int>();
        // Each entry holds the hour times 10 plus the gift, so 225 is gift 5 at hour 22 and 336 is
        // gift 6 at hour 33. The claim at hour 11 falls into the cooldown and adds nothing.
        for (var hours = 0; hours < 100; hours += 11, _server.pass(11))
            if (ask("claimGenerator")["data"] is JObject data)
                rewards.Add(hours * 10 + (int)data["rewardId"]!);
        Assert.Equal([5, 225, 336], rewards);
        Assert.Equal(REFUSED, statusOf("createGenerator", new { id = 1, purchaseId = "a" }));
    }

    /// <summary>Their progress is one, so each gift goes into it once.</summary>
    [Fact]
    public void theInstallationsOfAPlayerShareTheirLuckAndTheirGenerator()
    {
        _server.write("Configs/generator.json", """{"name":"generator","version":1,"generators":[{"rewardId":5,"rewardsLimit":2}]}""");
        _server.server.content.refresh();
        Assert.Equal((0, 0, 0), (statusOf("claimDailyLuckV2"), statusOf("createGenerator", new { id = 1, purchaseId = "a" }),
            statusOf("claimGenerator")));
        // The laptop joins anna's account after she has claimed, so it finds today's luck and the
        // generator already used.
        var laptop = _server.server.actFor("anna", static request =>
        {
            var home = request.accounts.ensureUser("anna", request.now);
            request.accounts.join(request.accounts.ensureUser("laptop", request.now), home.accountId);
            return request.accounts.findUser("laptop")!;
        });
        Assert.Equal((REFUSED, REFUSED), (statusOnLaptop("claimDailyLuckV2"), statusOnLaptop("claimGenerator")));

        _server.pass(24);
        Assert.Equal((0, 0), (statusOnLaptop("claimDailyLuckV2"), statusOnLaptop("claimGenerator")));
        _server.server.actFor("laptop", request =>
        {
            new PlayerUnion(request).leave(laptop);
            return true;
        });
        // The laptop took today's luck for both. Leaving the union does not give either of them a
        // second claim.
        Assert.Equal((REFUSED, REFUSED), (statusOf("claimDailyLuckV2"), statusOnLaptop("claimDailyLuckV2")));

        int statusOnLaptop(string command) => (int)_server.ask("laptop", command)["status_code"]!;
    }

    private JObject ask(string command, object? members = null) => _server.ask("anna", command, members);

    private int statusOf(string command, object? members = null) => (int)ask(command, members)["status_code"]!;
}
