using Newtonsoft.Json.Linq;
using Velmora.Engine;
using Velmora.Game.Account.Progress;
using Velmora.Game.Content.Configs;
using Velmora.Game.Economy.Payments;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Economy.Rewards.Applicators;
using Velmora.Game.Net.Transport;
using Velmora.Spare.Account;
using Xunit;

namespace Velmora.Tests.Game.Economy.Payments;

public sealed class RewardClaimsTests : IDisposable
{
    private static readonly Prize _prize = new(7, RewardTypes.KITTY_RISE);

    private readonly string _folder = Directory.CreateTempSubdirectory("claims").FullName;
    private readonly Line _line = new();

    public void Dispose() => Directory.Delete(_folder, true);

    [Fact]
    public void aDebtIsPaidOnceAlsoAfterARestartAndNeverSavedByHalves() => play(async game =>
    {
        var first = new Run(_line);
        Assert.True(first.payer.pay("race/1", () =>
        {
            first.progress.player.currencies.coins += 5;
            first.progress.save();
            Assert.Equal(0, new Run(_line).coins);
            first.progress.player.currencies.coins += 5;
        }));
        var second = new Run(_line);
        Assert.False(second.payer.pay("race/1", 7, RewardTypes.SEAHORSE));
        Assert.Equal(10, second.coins);
        second.payer.forget("race/");
        Assert.True(second.payer.pay("race/1", 7, RewardTypes.SEAHORSE));

        second.progress.player.payments.paid = [.. Enumerable.Range(1, RewardPayer.MOST_NOTES).Select(static number => $"old/{number}")];
        second.payer.pay("race/2", static () => { });
        Assert.Equal((false, true, true), (second.payer.isPaid("old/1"), second.payer.isPaid("old/2"), second.payer.isPaid("race/2")));
        await game.frames();
    });

    [Fact]
    public void aClaimThatOutlivesItsGameIsSentWordForWordAndPaidFromTheReply() => play(async game =>
    {
        _ = new Run(_line).claims.claim(new Claim { platform = 3 }, "kitty/3", _prize);
        await game.frames(2);
        var sent = Assert.Single(_line.requests);
        _line.requests.Clear();

        var next = new Run(_line);
        next.claims.payFromReply<Reply>("claim", reply => next.progress.player.currencies.coins += reply.extra);
        await game.frames(2);
        var again = Assert.Single(_line.requests);
        Assert.True(JToken.DeepEquals(sent.fields, again.fields));
        Assert.Equal(3, (int)again.fields["platform"]!);
        Assert.NotEmpty((string)again.fields["commandKey"]!);
        again.handler.handleResponse("claim", """{"status_code":0,"extra":4}""");
        await game.frames(2);

        var last = new Run(_line);
        Assert.Equal(104, last.coins);
        Assert.Empty(last.progress.player.payments.claims);
    });

    [Theory]
    [InlineData(null, 1, 0)]
    [InlineData(6, 1, 0)]
    [InlineData(20, 0, 0)]
    [InlineData(0, 0, 100)]
    public void onlyAnAnswerEndsAClaimAndOnlySuccessPays(int? status, int attemptsAfter, int coins) => play(async game =>
    {
        var run = new Run(_line);
        var claims = new[] { run.claims.claim(new Claim(), "kitty/3", _prize), run.claims.claim(new Claim(), "kitty/3", _prize) };
        await game.frames(2);
        var (fields, handler) = Assert.Single(_line.requests);
        _line.requests.Clear();
        if (status == null)
            handler.handleError("claim", "timeout");
        else
            handler.handleResponse("claim", $$"""{"status_code":{{status}}}""");
        await game.seconds(30);
        Assert.All(claims, claim => Assert.Equal(status == null, claim.Exception != null));
        Assert.Equal(coins, run.coins);
        Assert.Equal(attemptsAfter, _line.requests.Count);
        Assert.All(_line.requests, again => Assert.Equal(fields["commandKey"], again.fields["commandKey"]));
    });

    [Fact]
    public void aReportIsSavedWithWhatItTellsOfAndSaysHowOldItIs() => play(async game =>
    {
        var first = new Run(_line);
        first.progress.saveTogether(() =>
        {
            first.progress.player.currentLevel = 2;
            first.claims.report(new Claim { platform = 1 }).forget();
        });
        var sent = Assert.Single(_line.requests);
        _line.requests.Clear();

        game.world.clock.shift += TimeSpan.FromHours(2);
        var next = new Run(_line);
        _ = next.claims;
        await game.frames(2);
        var again = Assert.Single(_line.requests);
        Assert.Equal((2, 0, sent.fields["commandKey"]),
            (next.progress.player.currentLevel, (int)sent.fields["secondsAgo"]!, again.fields["commandKey"]));
        Assert.InRange((int)again.fields["secondsAgo"]!, 7200, 7202);

        again.handler.handleResponse("claim", """{"status_code":20}""");
        await game.seconds(30);
        Assert.Single(_line.requests);
        Assert.Equal((0, 0), (next.progress.player.payments.claims.Count, next.progress.player.payments.paid.Count));
    });

    /// <summary>The reply was lost, and the player has spent the crystals meanwhile.</summary>
    [Fact]
    public void whatWasGivenIsPaidAsSoonAsThePurseHoldsIt() => play(async game =>
    {
        var run = new Run(_line);
        var purse = run.progress.player.currencies;
        purse.crystals = 50;
        run.claims.takeFromReply<Reply>("claim", static (reply, request) => reply.extra + (int)request["platform"]!,
            price => purse.crystals -= price);
        run.claims.claim(new Claim { platform = 30 }, "gift/1").forget();
        await answer();
        Assert.Equal((50, false, 1), (purse.crystals, run.payer.isPaid("gift/1"), run.progress.player.payments.claims.Count));
        purse.crystals += 60;
        await game.seconds(21);
        await answer();
        Assert.Equal((10, true, 0), (purse.crystals, run.payer.isPaid("gift/1"), run.progress.player.payments.claims.Count));
        Assert.Equal(100, run.progress.player.payments.costs["gift/1"].crystals);

        async Task answer()
        {
            await game.frames(2);
            var (_, handler) = Assert.Single(_line.requests);
            _line.requests.Clear();
            handler.handleResponse("claim", """{"status_code":0,"extra":70}""");
            await game.frames(2);
        }
    });

    private void play(Func<GameDriver, Task> story) => GameDriver.play(story, new WorldOptions { dataFolder = _folder });

    /// <summary>One run of a game, on what the last has left on the disk.</summary>
    private sealed class Run : IRewardApplicator
    {
        public readonly PlayerPersistenceManager progress = new("Player", new NoEncryption(), null);
        public readonly RewardPayer payer;
        private readonly Lazy<RewardClaims> _claims;

        public Run(Line line)
        {
            progress.setInitialData();
            progress.load();
            var configs = new ConfigProvider();
            configs.setConfig(new RewardsConfig { name = ConfigNames.REWARDS_CONFIG, rewards = [new() { id = 7, coins = 100 }] });
            var rewards = new RewardManager([this], configs);
            payer = new RewardPayer(progress, rewards);
            _claims = new(() => new RewardClaims(progress, payer, rewards, line));
        }

        public RewardClaims claims => _claims.Value;

        public int coins => progress.player.currencies.coins;

        public void applyReward(RewardsConfig.RewardItem rewardItem) => progress.player.currencies.coins += rewardItem.coins;
    }

    private sealed class Line : ICommandSender
    {
        public readonly List<(JObject fields, IResponseHandler handler)> requests = [];

        public void sendCommand(BaseServerCommand command, IResponseHandler responseHandler) =>
            requests.Add((JObject.Parse(command.getData()), responseHandler));
    }

    private sealed class Claim() : SerializableServerCommand<Reply>("claim", "device")
    {
        public int platform;
    }

    private sealed class Reply : BaseResponse
    {
        public int extra = 0;
    }
}
