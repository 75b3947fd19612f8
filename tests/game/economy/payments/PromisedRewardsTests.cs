using Velmora.Engine;
using Velmora.Game.Account.Levels;
using Velmora.Game.App.Session;
using Velmora.Game.Content.Configs;
using Velmora.Game.Level.Win;
using Velmora.Game.Ui.Binding;
using Velmora.Tests.Desktop;
using Velmora.Tests.Game.Economy.Rewards;
using Xunit;
using static Velmora.Tests.Desktop.BoosterGame;

namespace Velmora.Tests.Game.Economy.Payments;

public sealed class PromisedRewardsTests : IDisposable
{
    private const int CHEST_OF_6500_CRYSTALS = 34;
    private const int BONUS_OF_900_COINS = 51;

    private readonly string _folder = Directory.CreateTempSubdirectory("promises").FullName;

    public void Dispose() => Directory.Delete(_folder, true);

    [Theory]
    [InlineData("WinPopup", 900, 13000)]
    [InlineData("ShowRewardsPopup", 0, 13000)]
    [InlineData("second chest", 0, 6500)]
    public void whatAWonLevelStillOwesAtAQuitComesAtTheNextStartAndNeverAgain(string quitAt, int coinsOwed, int crystalsOwed)
    {
        var (coins, crystals) = (0, 0);
        RoomGame.play(_folder, async game =>
        {
            await winWithABonus(game, CHEST_OF_6500_CRYSTALS, CHEST_OF_6500_CRYSTALS);
            if (quitAt != "WinPopup")
            {
                await RewardPopupTests.collect(game);
                await game.shown("ShowRewardsPopup", 30);
            }
            if (quitAt == "second chest")
            {
                await game.seconds(5);
                await game.tap("ShowRewardsPopup/Everywhere");
                await game.seconds(2);
            }
            (coins, crystals) = (player.currencies.coins, player.currencies.crystals);
        });
        for (var start = 0; start < 2; start++)
            GameDriver.play(async game =>
            {
                Velmora.Desktop.DesktopGame.start(game.world);
                await game.seconds(5);
                Assert.Equal((coins + coinsOwed, crystals + crystalsOwed), (player.currencies.coins, player.currencies.crystals));
            }, new WorldOptions { dataFolder = _folder });
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void theGiftOfALevelWithASingleAttemptComesOnceUnderItsRibbonAndTheRoomFollows(bool skipsTheFlights) =>
        RoomGame.play(null, async game =>
        {
            await winWithABonus(game);
            var coins = player.currencies.coins;
            if (skipsTheFlights)
            {
                Model.instance.getContext<WinPopupContext>(WinPopupContext.NAME)!.areNextStepButtonsActive = true;
                await game.tap("ToRoom");
            }
            await game.shown("OpenGift");
            await game.seconds(1);
            Assert.Equal(1, game.find("OneShot/Ribbon").transform.localScale.X);
            await RewardPopupTests.collect(game);
            await game.seconds(6);

            Assert.False(GameSession.Instance!.getPopupManager().isAnyPopupActive());
            Assert.Equal((coins + 900, 0), (player.currencies.coins, player.payments.promised.Count));
            Assert.Equal($"{coins + 900}", game.find("CoinsMeter/Body/Value").get<Label>()!.text);
            await game.tap("CrystalsMeter/Body/Add");
            await game.shown("ShopPopup");
        });

    /// <summary>Whoever has won the same level in another window, with another sitting behind them, has opened the same chest.</summary>
    [Fact]
    public void aChestHasTheNameOfItsLevelWhateverWasWonBefore() => RoomGame.play(null, async game =>
    {
        await RoomGame.enterLevel(game);
        await RoomGame.win(game);
        await game.shown("WinPopup", 90);
        Model.instance.getContext<WinPopupContext>(WinPopupContext.NAME)!.areNextStepButtonsActive = true;
        await game.tap("ToRoom");
        await game.seconds(6);
        await RoomGame.enterLevel(game);
        RoomGame.level.levelHistory.chestRewards.Add(CHEST_OF_6500_CRYSTALS);
        await RoomGame.win(game);

        Assert.Equal("level/2/1", Assert.Single(player.payments.promised).debt);
    });

    private static async Task winWithABonus(GameDriver game, params int[] chests)
    {
        service<IConfigProvider>().getConfig<OneShotLevelsConfig>().levels.Add(new() { level = 1, rewardId = BONUS_OF_900_COINS });
        await RoomGame.enterLevel(game);
        RoomGame.level.levelHistory.chestRewards.AddRange(chests);
        await RoomGame.win(game);
        await game.shown("WinPopup", 90);
    }
}
