using Velmora.Engine;
using Velmora.Game.Account.Levels;
using Velmora.Game.App.Session;
using Velmora.Game.Economy;
using Velmora.Game.Economy.Flights;
using Velmora.Game.Level;
using Velmora.Game.Level.Win;
using Velmora.Game.Match3.View;
using Xunit;
using static Velmora.Tests.Desktop.RoomGame;

namespace Velmora.Tests.Desktop;

public class WinPresentationTests
{
    /// <summary>Game seconds from the popup, or from a click on it, until the room is there.</summary>
    [Theory]
    [InlineData(false, 3.1)]
    [InlineData(true, 1.8)]
    public void thePopupWastesNoTimeAndPaysEverything(bool isClicked, double longest) => play(null, async game =>
    {
        // As after a sign-in that brings progress from elsewhere.
        GameSession.getServiceLocator().getService<ILevelProgression>().setCurrentLevel(4, 1);
        await enterLevel(game);
        var wallet = GameSession.getServiceLocator().getService<ICurrencyManager>();
        await win(game);
        await game.shown("WinPopup", 60);
        Assert.Equal("Level 4", game.find("WinPopup/Panel/Body/Level").get<Label>()!.text);
        if (isClicked)
        {
            await game.until(() => game.reachable("WinPopup/Everywhere") != null, "the popup to take clicks", 0.5f);
            await game.tap("WinPopup/Everywhere");
        }
        var from = game.world.clock.realTime;
        await game.gone("LevelView");
        Assert.InRange(game.world.clock.realTime - from, 0.5, longest);
        await game.seconds(1);
        Assert.Equal(wallet.getCurrency(CurrencyTypes.CRYSTALS).ToString(), game.find("CrystalsMeter").getAllInChildren<Label>()[0].text);
        Assert.Empty(game.world.findAll<AdvancedFlyRewardComponent>());
    });

    [Fact]
    public void aStoppedBannerStaysAwayAndTheCountersAreStillSentOffOneAfterTheOther() => play(null, async game =>
    {
        await enterLevel(game);
        var flow = game.find<GameUI_WinFlow>();
        var screen = game.find<GameUIManager>();
        Assert.Equal(screen.onGetLeftPanelMovesPosition(), screen.onGetSpawnWinBonusEffectPosition());
        var banners = 0;
        flow.onCompletePanelShown += () => banners++;
        level.onLevelComplete += _ => flow.stopWaitLevelCompleteRoutine();
        await win(game);
        await game.shown("WinPopup", 60);
        Assert.Equal(0, banners);

        var context = GameSession.getModel().getContext<WinPopupContext>(WinPopupContext.NAME)!;
        await game.until(() => context.coinTrigger == "Hide", "the last coin to leave");
        Assert.NotEqual("Hide", context.crystalsTrigger);
        await game.until(() => context.crystalsTrigger == "Hide", "the last crystal to leave");
        // The field must not flash up between the popup and the room.
        Assert.Equal(0, game.find<LevelView>().get<CanvasGroup>()!.alpha);
        await game.gone("WinPopup");
    });
}
