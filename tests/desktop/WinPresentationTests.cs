using Velmora.Game.App.Session;
using Velmora.Game.Ui.Level;
using Velmora.Game.Ui.Level.Win;
using Xunit;
using static Velmora.Tests.Desktop.RoomGame;

namespace Velmora.Tests.Desktop;

public class WinPresentationTests
{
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
        await game.gone("WinPopup");
    });
}
