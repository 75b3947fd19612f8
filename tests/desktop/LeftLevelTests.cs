using Velmora.Engine;
using Velmora.Game.Account.Levels;
using Velmora.Game.Content.Configs;
using Velmora.Game.Economy;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Match3.Boosters;
using Velmora.Tools.Life;
using Xunit;
using static Velmora.Tests.Desktop.BoosterGame;

namespace Velmora.Tests.Desktop;

/// <summary>What a player has who leaves a level, by its exit or with the whole game.</summary>
public sealed class LeftLevelTests : IDisposable
{
    private const int ORDINARY_LEVEL = 28;
    private const int BONUS_LEVEL = 35;

    private readonly string _folder = Directory.CreateTempSubdirectory("left").FullName;

    public void Dispose() => Directory.Delete(_folder, true);

    /// <summary>It collects crystals, and can't be lost.</summary>
    [Theory]
    [InlineData(BONUS_LEVEL, 5)]
    [InlineData(ORDINARY_LEVEL, 4)]
    public void aClosedWindowCostsALifeOnlyWhereALossDoes(int level, int lives)
    {
        RoomGame.play(_folder, async game =>
        {
            goTo(level);
            await RoomGame.enterLevel(game);
            await RoomGame.swipe(game);
        });
        RoomGame.play(_folder, _ =>
        {
            Assert.Equal(lives, service<ILivesManager>().getLives());
            return Task.CompletedTask;
        });
    }

    [Fact]
    public void movesThatWereBoughtAndNotPlayedWithArePaidBack() => RoomGame.play(null, static async game =>
    {
        service<ICurrencyManager>().add(CurrencyTypes.CRYSTALS, 2000);
        await runOutOfMoves(game);
        var before = listGoods();
        await game.tap("PlayOn");
        await game.gone("PreFailPopup");
        await game.seconds(1);
        Assert.NotEqual(before, listGoods());
        await RoomGame.rest(game);
        await RoomGame.leave(game);
        await game.tap("ExitLevelPopup/Panel/Body/Leave");
        await game.gone("LevelView");
        Assert.Equal(before, listGoods());
    });

    /// <summary>Such as a purchase that the store confirms late. The next try would begin without them.</summary>
    [Fact]
    public void movesThatComeOnceTheLevelIsLostBringWhatTheyCost() => RoomGame.play(null, static async game =>
    {
        await runOutOfMoves(game);
        await game.tap("GiveUp");
        await game.shown("TryAgain");
        var before = player.currencies.crystals;
        service<IRewardManager>().applyReward(new RewardsConfig.RewardItem { additionalMoves = 5 }, RewardTypes.PURCHASE);
        await game.seconds(1);
        await game.tap("TryAgain");
        await game.shown("LevelView");
        await game.gone("SceneTransitionScreen");
        await RoomGame.swipe(game);
        Assert.Equal(before + PlayerEndGameBoosters.getPriceOfMoves(5), player.currencies.crystals + player.stake.crystals);
    });

    [Fact]
    public void anOnlyTryIsOverForWhoClosesTheWindowWhenTheMovesAreOut()
    {
        RoomGame.play(_folder, static async game =>
        {
            service<IConfigProvider>().getConfig<OneShotLevelsConfig>().levels = [new() { level = ORDINARY_LEVEL, rewardId = 6 }];
            await runOutOfMoves(game);
        });
        RoomGame.play(_folder, static _ =>
        {
            Assert.Equal(ORDINARY_LEVEL + 1, player.currentLevel);
            return Task.CompletedTask;
        });
    }

    private static async Task runOutOfMoves(GameDriver game)
    {
        goTo(ORDINARY_LEVEL);
        await RoomGame.enterLevel(game);
        await RoomGame.swipe(game);
        RoomGame.level.levelHistory.setMovesCount(1);
        RoomGame.swap();
        await game.shown("PreFailPopup", 60);
        await game.seconds(1);
    }

    /// <summary>All but the life that the lost level costs.</summary>
    private static List<(Good, int)> listGoods()
    {
        var purse = new Purse(player);
        return [.. Enum.GetValues<Good>().Where(static good => good != Good.Lives).Select(good => (good, purse[good]))];
    }
}
