using Velmora.Engine;
using Velmora.Game.App.Session;
using Velmora.Game.Content.Configs;
using Velmora.Game.Economy;
using Velmora.Game.Economy.Lives;
using Velmora.Game.Level;
using Velmora.Game.Match3.Boosters;
using Xunit;
using static Velmora.Tests.Desktop.BoosterGame;

namespace Velmora.Tests.Desktop;

/// <summary>New prices come from the server while an offer stands open, seven times as high.</summary>
public sealed class PriceTests
{
    private const int PORCH = 1;

    private static EconomyConfig economy => service<IConfigProvider>().getConfig<EconomyConfig>();

    private static ICurrencyManager purse => service<ICurrencyManager>();

    [Fact]
    public void aPressTakesThePriceThatItsButtonShowedOrOnlyRenewsIt() => RoomGame.play(null, async game =>
    {
        await Furnishing.furnishUpTo(game, PORCH, "box_2");
        purse.add(CurrencyTypes.COINS, 100_000);
        purse.add(CurrencyTypes.CRYSTALS, 100_000);
        await game.seconds(1);
        await press(game, "BoxButton/Buy", "BoxButton/Tag/Amount", CurrencyTypes.COINS, static () =>
        {
            var prices = economy.rooms.boxPrices.prices;
            foreach (var type in prices.Keys.ToArray())
                prices[type] *= 7;
        });
        await game.until(static () => !Furnishing.scene.isOpeningItem, "the box to open");

        service<ILivesManager>().removeLife();
        var popups = GameSession.Instance!.getPopupManager();
        popups.showPopup<MoreLivesPopup>();
        await press(game, "MoreLivesPopup/Panel/Body/Buy", "MoreLivesPopup/Panel/Body/Buy/Text", CurrencyTypes.CRYSTALS,
            static () => economy.livesBooster *= 7);
        await game.gone("MoreLivesPopup");
        Assert.Equal(5, service<ILivesManager>().getLives());

        await enter(game, 29);
        popups = GameSession.Instance!.getPopupManager();
        BuyInGameBoosterPopup.current_Type = InGameBoosterTypes.HAMMER;
        var hammers = countOf(InGameBoosterTypes.HAMMER);
        popups.showPopup<BuyInGameBoosterPopup>();
        var pack = economy.getLevelBooster(InGameBoosterTypes.HAMMER);
        await press(game, "BuyInGameBoosterPopup/Panel/Body/Buy", "BuyInGameBoosterPopup/Panel/Body/Buy/Text", CurrencyTypes.CRYSTALS,
            () => pack.crystals *= 7);
        await game.gone("BuyInGameBoosterPopup");
        Assert.Equal(hammers + pack.amount, countOf(InGameBoosterTypes.HAMMER));

        popups.getPopup<BuyBoosterPopup>(true)!.setup(PreGameBoosterTypes.BOMB);
        popups.showPopup<BuyBoosterPopup>();
        await press(game, "BuyBoosterPopup/Panel/Body/Buy", "BuyBoosterPopup/Panel/Body/Buy/Text", CurrencyTypes.CRYSTALS,
            static () => economy.getPreLevelBooster(PreGameBoosterTypes.BOMB).crystals *= 7);
        await game.gone("BuyBoosterPopup");

        popups.showPopup<PreFailPopup>();
        await press(game, "PreFailPopup/Panel/Body/PlayOn", "PreFailPopup/Panel/Body/PlayOn/Text", CurrencyTypes.CRYSTALS,
            static () => economy.getEndLevelBooster(EndGameBoosterTypes.MOVES).crystals *= 7);
        await game.gone("PreFailPopup");
    });

    private static async Task press(GameDriver game, string button, string label, CurrencyTypes currency, Action raisePrices)
    {
        await game.seconds(0.7f);
        var (before, shown) = (purse.getCurrency(currency), priceOn(game, label));
        raisePrices();
        // A hasty player clicks twice.
        await game.tap(button);
        await game.tap(game.placeOf(game.find(button)));
        Assert.Equal((label, before, shown * 7), (label, purse.getCurrency(currency), priceOn(game, label)));
        await game.seconds(0.6f);
        await game.tap(button);
        Assert.Equal((label, before - shown * 7), (label, purse.getCurrency(currency)));
    }

    /// <summary>The digits behind the icon of the currency.</summary>
    private static int priceOn(GameDriver game, string label) =>
        int.Parse(string.Concat(game.find(label).get<Label>()!.text.Reverse().TakeWhile(char.IsDigit).Reverse()));
}
