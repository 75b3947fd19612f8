using Velmora.Engine;
using Velmora.Game.App.Session;
using Velmora.Game.Content.Configs;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Economy.Store;
using Velmora.Game.Match3.Fill.Budget;
using Velmora.Game.Ui.Popups;
using Velmora.Tests.Desktop;
using Xunit;

namespace Velmora.Tests.Game.App.Session;

public class PurchaseTests
{
    [Fact]
    public void withoutAStoreAPurchaseEndsInWordsAndNotInAWait() => RoomGame.play(null, async game =>
    {
        var session = GameSession.Instance!;
        session.tryToBuyShopPurchase("coins_1");
        Assert.Equal("Purchase is unavailable.", await readError(game));

        session.showLoadingScreen();
        session.serviceLocator.getService<IShopManager>().initiatePurchase("coins_1");
        Assert.Equal("Unknown product", await readError(game));
    });

    [Theory]
    [InlineData(4, GameProductType.SHOP_ITEM, "granted 4 as PURCHASE, 4, purchaseComplete, entryPurchaseComplete, shown", false)]
    [InlineData(4, GameProductType.GENERATOR, "", false)]
    [InlineData(0, GameProductType.PIGGY_BANK, "", true)]
    public void whatWasBoughtIsGrantedUnlessItHasAFlowOfItsOwn(int rewardId, GameProductType type, string calls, bool isStillWaiting) => RoomGame.play(null, async game =>
    {
        var session = GameSession.Instance!;
        var rewards = new Rewards();
        session.serviceLocator.registerService<IRewardManager>(rewards);
        session.serviceLocator.registerService<IUniversalRewardPopupController>(rewards);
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

    private sealed class Rewards : IRewardManager, IUniversalRewardPopupController
    {
        public readonly List<string> calls = [];

        public event Action<int, RewardTypes, float> onRewardApplied { add { } remove { } }

        public event Action onRewardClaimed { add { } remove { } }

        public void applyReward(int rewardId, RewardTypes rewardType) => note($"granted {rewardId} as {rewardType}");

        public void applyReward(RewardsConfig.RewardItem rewardItem, RewardTypes rewardType) => throw new NotSupportedException();

        public IRewardManager setMultiplier(float multiplier) => throw new NotSupportedException();

        public float getMultiplier() => 1;

        public RewardsConfig.RewardItem? getRewardById(int rewardId) => null;

        public IUniversalRewardPopupController setRewardId(int rewardId) => note($"{rewardId}");

        public IUniversalRewardPopupController setHeader(string header) => note(header);

        public IUniversalRewardPopupController setTrigger(string trigger) => note(trigger);

        public IUniversalRewardPopupController setRewardType(RewardTypes type) => note($"{type}");

        public void showPopup() => note("shown");

        private Rewards note(string call)
        {
            calls.Add(call);
            return this;
        }
    }
}
