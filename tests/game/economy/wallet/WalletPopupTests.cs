using Velmora.Engine;
using Velmora.Game.App.Session;
using Velmora.Game.Economy;
using Velmora.Game.Economy.Wallet;
using Velmora.Game.Rooms.Screens.Popups;
using Velmora.Game.Ui.Binding;
using Velmora.Tests.Desktop;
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
}
