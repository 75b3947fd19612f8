using Velmora.Engine;
using Velmora.Game.Account.Social.Facebook;
using Velmora.Game.App.Session;
using Velmora.Game.Content.Configs;
using Velmora.Game.Economy;
using Velmora.Game.Economy.Multiplier;
using Velmora.Game.Economy.Rewards.Popup;
using Velmora.Game.Economy.Shop;
using Velmora.Game.Economy.Wallet;
using Velmora.Tests.Desktop;
using Velmora.Tests.Desktop.Account;
using Xunit;
using static Velmora.Tests.Desktop.BoosterGame;

namespace Velmora.Tests.Game.Economy.Rewards;

/// <summary>What a screen says is what the purse gains, also while coins count double.</summary>
public sealed class DoubledCoinsTests
{
    private const int CHEST = 720, CUP_PRIZE = 201;

    private static ICurrencyMultiplierModeEnabler modes => service<ICurrencyMultiplierModeEnabler>();

    private static int coins => player.currencies.coins;

    [Fact]
    public void aChest() => RoomGame.play(null, async game =>
    {
        await RoomGame.enterLevel(game);
        RoomGame.level.levelHistory.chestRewards.Add(CHEST);
        await RoomGame.win(game);
        modes.enableMultiplyCurrencyModeFor(CurrencyTypes.COINS);
        await game.shown("ShowRewardsPopup", 90);
        var before = coins;
        await game.seconds(12);
        RoomGame.picture(game, "doubled-chest");
        Assert.Contains("100", wordsOf(game.find("ShowRewardsPopup")));
        await game.tap("ShowRewardsPopup/Everywhere");
        await game.until(() => coins > before, "the coins");
        await game.seconds(1);
        Assert.Equal(before + 100, coins);
    });

    /// <summary>The time begins, and later ends, while the player looks at the shelves.</summary>
    [Fact]
    public void whatIsBought() => RoomGame.play(null, async game =>
    {
        var before = coins;
        await game.tap("CoinsMeter/Body/Add");
        await game.seconds(1.5f);
        Assert.EndsWith(" 900", amount());
        modes.enableMultiplyCurrencyModeFor(CurrencyTypes.COINS);
        await game.frames();
        RoomGame.picture(game, "doubled-shop");
        Assert.EndsWith(" 1800", amount());
        await game.tap(game.world.find(card().id)!.child("Card/Buy")!);
        await game.tap("Confirm");
        await game.shown("OpenGift");
        Assert.Equal((1800, before + 1800), (shownCoins(), coins));
        modes.disableMultiplyCurrencyModeFor(CurrencyTypes.COINS);
        Assert.EndsWith(" 900", amount());

        static ShopProductItemContext card() => GameSession.getModel().getContext<ShopContext>(ShopContext.NAME)!.coinItems.List
            .Cast<ShopProductItemContext>().First(static card => card.productId == "Coins1");

        static string amount() => (string)card()["amount"]!;
    });

    /// <summary>Today it brings no coins.</summary>
    [Fact]
    public void theFirstSignIn() => RoomGame.play(null, static async game =>
    {
        var before = coins;
        modes.enableMultiplyCurrencyModeFor(CurrencyTypes.COINS);
        service<IConfigProvider>().getConfig<EconomyConfig>().social.facebookLogInReward = CUP_PRIZE;
        await SignInTests.signIn(game, "Facebook", "Ann", "marmalade");
        await game.shown("Collect");
        Assert.Contains("400", wordsOf(game.find(nameof(FacebookLoginPopup))));
        await game.tap("Collect");
        await game.gone(nameof(FacebookLoginPopup), 4);
        Assert.Equal((before + 400, $"{before + 400}"),
            (coins, GameSession.getModel().getContext<WalletContext>(WalletContext.NAME)!.getMeter(CurrencyTypes.COINS)!.text));
    });

    private static int shownCoins() => GameSession.getModel().getContext<UniversalRewardPopupContext>(UniversalRewardPopupContext.NAME)!
        .rewards.entries.Single(static entry => entry.isCoins).count;

    private static List<string> wordsOf(SceneObject popup) => popup.getAllInChildren<Label>().ConvertAll(static label => label.text);
}
