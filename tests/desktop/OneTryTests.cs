using Velmora.Game.Account.Levels;
using Velmora.Game.Content.Configs;
using Velmora.Game.Economy;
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
}
