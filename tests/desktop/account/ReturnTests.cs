using Velmora.Engine;
using Velmora.Game.Account.Levels;
using Velmora.Game.App.Session;
using Velmora.Game.Clubs.Core;
using Velmora.Game.Clubs.Net;
using Velmora.Game.Economy;
using Velmora.Game.Economy.Store;
using Velmora.Game.Economy.Store.Platform;
using Velmora.Game.Economy.Store.Practice;
using Velmora.Game.Events.Cup;
using Velmora.Game.Events.Generator;
using Velmora.Game.Net.Api;
using Velmora.Game.Net.Transport;
using Velmora.Tests.Desktop.Events;
using Velmora.Tests.Server.Clubs;
using Velmora.Tools.Trial;
using Xunit;
using static Velmora.Game.Events.GameEventType;
using static Velmora.Tests.Desktop.Account.Installations;
using static Velmora.Tests.Desktop.Account.SignInTests;

namespace Velmora.Tests.Desktop.Account;

/// <summary>
/// Ann's home is on a laptop and a desktop. She leaves it for a while, and what was paid for or won by then is there when she comes back: once,
/// and on both.
/// </summary>
public sealed class ReturnTests : IDisposable
{
    private const int CUP_PRIZE = 201;

    private readonly Installations _world = new();
    private FlakyLine _line = null!;
    private string _owned = "";
    private int _cups;

    public ReturnTests()
    {
        prepareHost();
        _world.sit("laptop", static async game =>
        {
            get<ILevelProgression>().setCurrentLevel(40, 1);
            get<ICurrencyManager>().add(CurrencyTypes.CRYSTALS, 5000);
            var me = play(game);
            await me.pickAndBegin(DesignersCup, StarRush);
            await signIn(game, "Facebook", "Ann", "marmalade");
            await game.gone("SaveProgressPopup");
            await upload(game);
        });
        _world.sit("desktop", static async game =>
        {
            await signIn(game, "Facebook", "Ann", "marmalade");
            await choose(game, "Remote");
        });
    }

    private static int cups => get<IDesignersCupDataHolder>().getData().cups;

    private static int turns => GameSession.getModel().tryToGetValue<int>("limitedTimeGenerator.rewardsLeft", out var left) ? left : 0;

    public void Dispose() => _world.Dispose();

    /// <summary>The laptop goes on with the cup, and has used up one turn of three that were paid for.</summary>
    [Theory]
    [InlineData("Local")]
    [InlineData("Remote")]
    public void whoSignsOutAndInAgainFindsTheCupAndTheGenerator(string choice)
    {
        _world.sit("laptop", static async game =>
        {
            await play(game).winQuickly(20);
            await buyGenerator(game);
            get<ILimitedTimeGeneratorManager>().claimReward(null);
            await play(game).comeToRest();
            await upload(game);
        });
        _world.sit("desktop", signOut);
        _world.sit("laptop", async game =>
        {
            await play(game).winQuickly(10);
            _cups = cups;
        });
        _world.sit("desktop", async game =>
        {
            Assert.Equal(0, turns);
            await comeBack(game, choice);
        });
        foreach (var installation in new[] { "laptop", "desktop" })
            _world.sit(installation, async game =>
            {
                await game.seconds(1);
                Assert.Equal((_cups, 2), (cups, turns));
            });
        sharePrize();
    }

    /// <summary>The desktop has never heard what its cup was worth, and is signed out at once, or closed and signed out later.</summary>
    [Theory]
    [InlineData("Local", false)]
    [InlineData("Remote", false)]
    [InlineData("Local", true)]
    [InlineData("Remote", true)]
    public void whoSignsOutWhileAPrizeIsOnItsWayHasItThereAndBack(string choice, bool isClosedFirst)
    {
        var crystals = 0;
        _world.sit("laptop", static game => play(game).winQuickly(60));
        _world.sit("desktop", async game =>
        {
            game.expectError("faced disconnect");
            crystals = player.currencies.crystals;
            _line.takes = static command => command == ClaimDesignersCupEventRewardCommand.name ? 1000 : 0;
            await play(game).comeToRest(() => _line.sent.Exists(static text => text.Contains(ClaimDesignersCupEventRewardCommand.name)));
            await game.seconds(1);
            Assert.Equal(crystals, player.currencies.crystals);
            if (isClosedFirst)
                return;
            await play(game).comeToRest();
            _line.takes = static _ => 0;
            await signOut(game);
        }, day: 4, onStarted: _ => _line = FlakyLine.plug());
        _world.sit("desktop", async game =>
        {
            if (isClosedFirst)
                await signOut(game);
            await game.seconds(2);
            Assert.Equal(crystals + Prizes.crystalsOf(CUP_PRIZE), player.currencies.crystals);
            await comeBack(game, choice);
        }, day: 4);
        seeOnBoth(() => Assert.Equal(crystals + Prizes.crystalsOf(CUP_PRIZE), player.currencies.crystals));
    }

    private static EventPlayer play(GameDriver game) => new(game, null!, static () => { });

    private static async Task signOut(GameDriver game)
    {
        await game.tap("WalletBar/Settings");
        await game.tap("SaveProgress");
        await game.tap("SaveProgressPopup/Panel/Body/Facebook");
        await game.seconds(2);
    }

    private static async Task comeBack(GameDriver game, string choice, string button = "Facebook")
    {
        await play(game).comeToRest();
        await signIn(game, button, "Ann", "marmalade");
        await choose(game, choice);
    }

    private static async Task buyGenerator(GameDriver game)
    {
        ((PracticeStore)get<IStore>()).answer = PracticeAnswer.Sell;
        get<ILimitedTimeGeneratorManager>().buyGenerator(0);
        await game.seconds(2);
        await play(game).comeToRest();
    }

    private void prepareHost()
    {
        _world.replace("Configs/featureUnlock.json", Switches.unlock("designersCup", "starRush", "generator", "groups", "clubsIcon"));
        _world.replace("Configs/generator.json",
            """{"name": "generator", "version": 1000, "generators": [{"rewardId": 381, "packName": "Generator1", "rewardsLimit": 3}]}""");
    }

    private void sharePrize()
    {
        var crystals = 0;
        _world.sit("laptop", async game =>
        {
            crystals = player.currencies.crystals;
            await play(game).comeToRest();
            Assert.Equal(crystals + Prizes.crystalsOf(CUP_PRIZE), player.currencies.crystals);
        }, day: 4);
        seeOnBoth(() => Assert.Equal(crystals + Prizes.crystalsOf(CUP_PRIZE), player.currencies.crystals));
    }

    private void seeOnBoth(Action look)
    {
        foreach (var installation in new[] { "desktop", "laptop", "desktop" })
            _world.sit(installation, async game =>
            {
                await play(game).comeToRest();
                look();
                await upload(game);
                _owned = installation == "laptop" ? describe() : _owned;
                if (_owned != "")
                    Assert.Equal(_owned, describe());
            }, day: 4);
    }
}
