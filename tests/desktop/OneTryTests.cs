using Velmora.Engine;
using Velmora.Game.Account.Levels;
using Velmora.Game.App.Session;
using Velmora.Game.Content.Configs;
using Velmora.Game.Economy;
using Velmora.Game.Level;
using Xunit;
using static Velmora.Tools.Reliability.HomeMaker;

namespace Velmora.Tests.Desktop;

public class OneTryTests
{
    private const int MISSING = 987654;

    [Fact]
    public void aPrizeThatDoesNotExistLeavesItsWinnerWithTheCoinsAndTheNextLevel() => RoomGame.play(null, async game =>
    {
        get<IConfigProvider>().getConfig<OneShotLevelsConfig>().levels = [new() { level = 1, rewardId = MISSING }];
        game.expectError($"{MISSING}");
        await RoomGame.enterLevel(game);
        await RoomGame.win(game);
        await game.until(() => game.reachable("RoomHud/Play/Body") != null, "the room", 60);

        Assert.Equal(2, get<ILevelProgression>().getLevelNumber());
        Assert.True(get<ICurrencyManager>().getCurrency(CurrencyTypes.COINS) > 0);
        await RoomGame.enterLevel(game);
    });

    /// <summary>On an island quest they are told of that first, and a hasty second click answers nothing.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void whoLeavesIsToldThatItWasTheOnlyTry(bool isOnIslandQuest) => RoomGame.play(null, async game =>
    {
        get<IConfigProvider>().getConfig<OneShotLevelsConfig>().levels = [new() { level = 1, rewardId = 6 }];
        await RoomGame.enterLevel(game);
        await RoomGame.swipe(game);
        var popups = GameSession.Instance!.getPopupManager();
        popups.getPopup<ExitLevelPopup>(true)!.tryToChangeState(isOnIslandQuest);
        popups.showPopup<ExitLevelPopup>();
        await game.seconds(1);
        Assert.Equal(isOnIslandQuest, game.world.find("OneTry") == null);
        if (isOnIslandQuest)
        {
            var leave = game.placeOf(game.find("ExitLevelPopup/Panel/Body/Leave"));
            await game.tap(leave);
            await game.tap(leave);
            await game.seconds(1);
        }
        if (Environment.GetEnvironmentVariable("VELMORA_PICTURES") is { Length: > 0 } folder)
            game.savePicture(Path.Combine(folder, "only-try.png"));
        Assert.Contains("gift", game.find("ExitLevelPopup/Panel/Body/Message").get<Label>()!.text);
        await game.tap("ExitLevelPopup/Panel/Body/Leave");
        await game.gone("LevelView");
        Assert.Equal((2, 4), (get<ILevelProgression>().getLevelNumber(), get<ILivesManager>().getLives()));
    });
}
