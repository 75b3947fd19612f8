using Velmora.Engine;
using Velmora.Game.Account.Levels;
using Velmora.Game.App.Session;
using Velmora.Game.Economy;
using Velmora.Game.Economy.Shop;
using Velmora.Game.Economy.Wallet;
using Velmora.Game.Rooms.Screens.Popups;
using Velmora.Game.Ui.Binding;
using Velmora.Tests.Desktop;
using Velmora.Tests.Desktop.Account;
using Xunit;
using static Velmora.Tests.Desktop.BoosterGame;

namespace Velmora.Tests.Game.Economy.Wallet;

public class WalletPopupTests
{
    [Fact]
    public void whoHasBonusCreditsCanSeeThemAndAnotherWayToPayIsAnsweredOnce() => RoomGame.play(null, async game =>
    {
        Assert.Null(game.reachable("ShowBonusCredits"));
        service<ICurrencyManager>().add(CurrencyTypes.BONUS_CREDITS, 12);
        await game.seconds(1);
        await game.tap("ShowBonusCredits");
        Assert.Equal("12", (await game.shown("BonusCreditsPopup/Panel/Body/Balance")).get<Label>()!.text);
        await game.tap("Ok");
        await game.gone("BonusCreditsPopup");

        Model.instance.getContext<WalletContext>(WalletContext.NAME)!.showMeter(CurrencyTypes.BONUS_CREDITS);
        await game.seconds(1);
        await game.tap("BonusCreditsMeter/Body/Icon");
        Assert.Equal("12", (await game.shown("BonusCreditsPopup/Panel/Body/Balance")).get<Label>()!.text);
        await game.tap("Ok");
        await game.gone("BonusCreditsPopup");

        var answers = new List<string>();
        Model.instance.registerContext(RedeemPopupContext.NAME,
            new RedeemPopupContext { agreeCommand = () => answers.Add("yes"), cancelCommand = () => answers.Add("no") });
        foreach (var button in new[] { "Agree", "RedeemPopup/Panel/Close" })
        {
            GameSession.Instance!.getPopupManager().showPopup<RedeemPopup>();
            await game.seconds(1);
            var place = game.placeOf(game.find(button));
            await game.tap(place);
            await game.tap(place);
            await game.gone("RedeemPopup");
        }
        Assert.Equal(["yes", "no"], answers);
    });

    /// <summary>After the last level coins only come from the shop, and it sells none to whoever has furnished the whole home.</summary>
    [Theory]
    [InlineData(true, "Shop")]
    [InlineData(false, "Ok")]
    public void whoAsksForMoreCoinsIsPromisedOnlyWhatThereIs(bool isAnyLeft, string button) => RoomGame.play(null, async game =>
    {
        var services = GameSession.getServiceLocator();
        services.unregisterService(services.getService<ICoinUses>());
        services.registerService<ICoinUses>(new Uses(isAnyLeft));
        Model.instance.getContext<LevelProgressionContext>(LevelProgressionContext.NAME)!.hasNoLevels = true;

        await game.tap("CoinsMeter/Body/Icon");
        await game.shown("EarnMoreCoinsPopup");
        await game.seconds(0.6f);
        await Installations.picture(game, $"more-coins-{button}");
        Assert.Equal([button], new[] { "Play", "Shop", "Ok" }.Where(name => game.reachable($"EarnMoreCoinsPopup/Panel/Body/Buttons/{name}") != null));
        await game.tap($"EarnMoreCoinsPopup/Panel/Body/Buttons/{button}");
        await game.gone("EarnMoreCoinsPopup");
    });

    private sealed record Uses(bool isAnyLeft) : ICoinUses;
}
