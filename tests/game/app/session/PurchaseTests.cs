using Velmora.Engine;
using Velmora.Game.App.Session;
using Velmora.Game.Content.Configs;
using Velmora.Game.Core.Registry;
using Velmora.Game.Economy;
using Velmora.Game.Economy.Offers;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Economy.Store;
using Velmora.Game.Economy.Store.Platform;
using Velmora.Game.Match3.Fill.Budget;
using Velmora.Game.Net.Screens;
using Velmora.Game.Tracking;
using Velmora.Game.Ui.Popups;
using Velmora.Tests.Desktop;
using Velmora.Tests.Game.Economy;
using Velmora.Tests.Game.Economy.Rewards;
using Velmora.Tests.Game.Tracking;
using Xunit;

namespace Velmora.Tests.Game.App.Session;

public class PurchaseTests
{
    [Fact]
    public void anUnknownProductEndsInWordsAndNotInAWait() => RoomGame.play(null, async game =>
    {
        var session = GameSession.Instance!;
        session.tryToBuyShopPurchase("coins_1");
        Assert.Equal("Purchase is unavailable.", await readError(game));

        game.expectError("unknown product coins_1");
        session.showLoadingScreen();
        session.serviceLocator.getService<IShopManager>().initiatePurchase("coins_1");
        Assert.Equal("Unknown product", await readError(game));

        session.serviceLocator.unregisterService<IConnectionChecker>();
        session.serviceLocator.registerService(CallNotes.create<IConnectionChecker>([]));
        session.tryToBuyShopPurchase("coins_1");
        Assert.Equal("No internet connection available", await readError(game));
    });

    [Fact]
    public void aRefusedPurchaseEndsTheWaitAndTakesTheOfferAway() => RoomGame.play(null, async game =>
    {
        var session = GameSession.Instance!;
        session.getPopupManager().showPopup<OfferPopup>();
        session.showLoadingScreen();
        await game.seconds(1);
        session.onPurchaseError(null, PurchaseFailureReason.PaymentDeclined, "No money");
        Assert.Equal("No money", await readError(game));
        Assert.Null(game.world.find("OfferPopup"));
    });

    [Theory]
    [InlineData(5, true, 0, "CURRENCY_SPENT_REASON BUY_BOOSTER, CURRENCY_SPENT_SOURCE hammer, COINS_SPENT 5")]
    [InlineData(6, false, 5, "")]
    [InlineData(0, true, 5, "")]
    public void aPriceIsPaidToTheLastCoinAndReported(int price, bool isPaid, int left, string reported)
    {
        using var purse = new Purse();
        var reports = reportsOf(purse);
        purse.wallet.add(CurrencyTypes.COINS, 5);
        Assert.Equal(isPaid, purse.session.canWeBuy(CurrencySpentReason.BUY_BOOSTER, "hammer", CurrencyTypes.COINS, price));
        Assert.Equal((left, reported), (purse.wallet.getCurrency(CurrencyTypes.COINS), string.Join(", ", reports.all)));
    }

    [Theory]
    [InlineData(1, "CRYSTALS_GAINED 5, CURRENCY_GAINED_SOURCE SHOP")]
    [InlineData(2, "COINS_GAINED 7, CURRENCY_GAINED_SOURCE SHOP")]
    [InlineData(3, "CURRENCY_GAINED_SOURCE SHOP")]
    public void aGainIsReportedByWhatTheRewardHeld(int rewardId, string reported)
    {
        using var purse = new Purse();
        var reports = reportsOf(purse);
        var configs = new ConfigProvider();
        configs.setConfig(new RewardsConfig
        {
            name = ConfigNames.REWARDS_CONFIG,
            rewards = [new() { id = 1, crystals = 5 }, new() { id = 2, coins = 7 }],
        });
        purse.session.serviceLocator.registerService<IConfigProvider>(configs);
        purse.session.sendCurrencyGainedEvent(CurrencyGainedSource.SHOP, rewardId);
        Assert.Equal(reported, string.Join(", ", reports.all));
    }

    [Theory]
    [InlineData(4, GameProductType.SHOP_ITEM, "granted 4 as PURCHASE, setRewardId 4, setRewardType PURCHASE, setHeader purchaseComplete, setTrigger entryPurchaseComplete, setPopupToHide, showPopup ", false)]
    [InlineData(4, GameProductType.GENERATOR, "", false)]
    [InlineData(0, GameProductType.PIGGY_BANK, "", true)]
    public void whatWasBoughtIsGrantedUnlessItHasAFlowOfItsOwn(int rewardId, GameProductType type, string calls, bool isStillWaiting) =>
        RoomGame.play(null, async game =>
        {
            var session = GameSession.Instance!;
            var rewards = RewardPopupNotes.create();
            session.serviceLocator.getService<IRewardManager>().onRewardApplied +=
                (id, source, _) => rewards.calls.Add($"granted {id} as {source}");
            session.serviceLocator.unregisterService<IUniversalRewardPopupController>();
            session.serviceLocator.registerService(rewards.controller);
            session.showLoadingScreen();
            session.onPurchaseComplete(new ProductData("product", rewardId, 0, true, type));
            await game.seconds(1);
            Assert.Equal(calls, string.Join(", ", rewards.calls));
            Assert.Equal(isStillWaiting, game.world.find("LoadingScreen") != null);
            Assert.Equal(calls != "", new RTBA_HistoryFile(game.world.options.dataFolder).load() is { isPlayerPurchasing: true });
        });

    private static ReportNotes reportsOf(Purse purse)
    {
        var reports = new ReportNotes();
        purse.session.serviceLocator.registerService<ITrackingSystem>(reports);
        return reports;
    }

    private static async Task<string> readError(GameDriver game)
    {
        await game.seconds(1);
        var text = game.find<ErrorPopup>().sceneObject.getAllInChildren<Label>().Single(static x => x.sceneObject.name == "Message").text;
        Assert.Null(game.world.find("LoadingScreen"));
        await game.tap("Ok");
        await game.gone("ErrorPopup");
        return text;
    }
}
