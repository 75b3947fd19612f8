using Velmora.Engine;
using Velmora.Game.App.Registry;
using Velmora.Game.App.Session;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Economy.Store;
using Velmora.Game.Match3.Fill.Budget;
using Velmora.Game.Ui.Popups;
using Velmora.Tests.Desktop;
using Velmora.Tests.Game.Economy.Rewards;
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
    });

    [Theory]
    [InlineData(4, GameProductType.SHOP_ITEM, "granted 4 as PURCHASE, setRewardId 4, setRewardType PURCHASE, setHeader purchaseComplete, setTrigger entryPurchaseComplete, setPopupToHide, showPopup ", false)]
    [InlineData(4, GameProductType.GENERATOR, "", false)]
    [InlineData(0, GameProductType.PIGGY_BANK, "", true)]
    public void whatWasBoughtIsGrantedUnlessItHasAFlowOfItsOwn(int rewardId, GameProductType type, string calls, bool isStillWaiting) => RoomGame.play(null, async game =>
    {
        var session = GameSession.Instance!;
        var rewards = RewardPopupNotes.create();
        session.serviceLocator.getService<IRewardManager>().onRewardApplied += (id, source, _) => rewards.calls.Add($"granted {id} as {source}");
        session.serviceLocator.unregisterService<IUniversalRewardPopupController>();
        session.serviceLocator.registerService(rewards.controller);
        session.showLoadingScreen();
        session.onPurchaseComplete(new ProductData("product", rewardId, 0, true, type));
        await game.seconds(1);
        Assert.Equal(calls, string.Join(", ", rewards.calls));
        Assert.Equal(isStillWaiting, game.world.find("LoadingScreen") != null);
        Assert.Equal(calls != "", new RTBA_HistoryFile(game.world.options.dataFolder).load() is { isPlayerPurchasing: true });
    });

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
