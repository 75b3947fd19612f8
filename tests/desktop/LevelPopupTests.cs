using Velmora.Engine;
using Velmora.Game.App.Session;
using Velmora.Game.Content.Configs;
using Velmora.Game.Economy;
using Velmora.Game.Economy.Multiplier;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Economy.Rewards.Ladder;
using Velmora.Game.Level.Feedback;
using Velmora.Game.Level.Steps;
using Velmora.Game.Rooms.Screens.Popups;
using Xunit;
using static Velmora.Tests.Desktop.BoosterGame;
using static Velmora.Tests.Desktop.RoomGame;

namespace Velmora.Tests.Desktop;

public class LevelPopupTests
{
    [Fact]
    public void doubledCoinsAreCountedUpAndPaidAlsoWhenTheirTimeEndsMeanwhile() => play(null, async game =>
    {
        var modes = service<ICurrencyMultiplierModeEnabler>();
        modes.enableMultiplyCurrencyModeFor(CurrencyTypes.COINS);
        var before = player.currencies.coins;
        await enter(game, 1);
        level.onLevelComplete += _ => game.world.delays.add(0.5f, false, () => modes.disableMultiplyCurrencyModeFor(CurrencyTypes.COINS));
        await win(game);
        await game.shown("WinPopup", 60);
        var count = game.find("Coins/Counter/Count").get<Label>()!;
        Assert.Equal(("128", "Great start!"), (count.text, game.find("WinPopup/Panel/Title").get<Label>()!.text));
        await game.until(() => count.text == "256", "the doubled coins", 2);
        Assert.Equal(before + 256, player.currencies.coins);
        await game.gone("WinPopup", 8);
    });

    /// <summary>The counter climbs instead of jumping, and what the icons can't share evenly is not missing in the wallet bar.</summary>
    [Fact]
    public void aMultipliedAwardClimbsInEvenStepsAndTheLastIconBringsTheRest() => play(null, async game =>
    {
        var modes = service<ICurrencyMultiplierModeEnabler>();
        modes.setMultiplier(CurrencyTypes.COINS, 1.75f);
        modes.enableMultiplyCurrencyModeFor(CurrencyTypes.COINS);
        service<IConfigProvider>().getConfig<EconomyConfig>().levelCompleteCoins.reward = 100;
        var before = player.currencies.coins;
        await enter(game, 1);
        await win(game);
        await game.shown("WinPopup", 60);
        var (count, shown) = (game.find("Coins/Counter/Count").get<Label>()!, new List<string>());
        for (var frame = 0; frame < 120 && count.text != "175"; frame++)
        {
            if (shown.LastOrDefault() != count.text)
                shown.Add(count.text);
            await game.frames();
        }
        Assert.Equal(["100", "109", "118", "127", "136", "145", "154", "163"], shown);
        var balances = new List<string?>();
        for (; game.world.find("WinPopup") != null; await game.frames())
            balances.Add(GameSession.getModel().getValue<string>("wallet.coinsMeter.text"));
        // Ten icons carry 17 each.
        Assert.Contains($"{before + 153}", balances);
        Assert.DoesNotContain($"{before + 170}", balances);
        Assert.Equal($"{before + 175}", balances[^1]);
    });

    [Fact]
    public void aStepTowardsTheGiftIsPlayedOnceAndTheGiftWaitsForATap() => play(null, async game =>
    {
        var popups = game.find<BasePopupManager>();
        List<RewardsConfig.RewardItem> handedOn = [];
        LevelStepsPopup.showRewardPopup += handedOn.Add;
        LevelStepsPopup.getDataToShow = static () => new(new LevelRewardProgression(23, 20, 25), null);
        foreach (var isPlayed in (bool[])[true, false])
        {
            popups.showPopup<LevelStepsPopup>();
            await game.seconds(0.2f);
            Assert.Equal((isPlayed, "21"), (game.find("Blocker").get<Image>()!.enabled, game.find("Step1/Number").get<Label>()!.text));
            await game.seconds(1.2f);
            Assert.Equal(game.placeOf(game.find("Step3")).X, game.placeOf(game.find("Walker")).X, 0.5);
            await game.tap("LevelStepsPopup/Panel/Close");
            await game.gone("LevelStepsPopup");
        }

        var gift = new RewardsConfig.RewardItem();
        LevelStepsPopup.getDataToShow = () => new(new LevelRewardProgression(26, 20, 25), gift);
        popups.showPopup<LevelStepsPopup>();
        await game.seconds(3);
        Assert.Equal((0, "25"), (handedOn.Count, game.find("LevelNumber").get<Label>()!.text));
        await game.tap("Blocker");
        await game.gone("LevelStepsPopup");
        Assert.Equal([gift], handedOn);
        await game.seconds(2.5f);
        await game.tap("ShowRewardsPopup/Everywhere");
        await game.gone("ShowRewardsPopup");
        await game.seconds(1);
        Assert.False(popups.isActivePopups());
    });

    [Fact]
    public void anAnswerAboutTheLevelFreesTheRoom() => play(null, async game =>
    {
        var popups = game.find<BasePopupManager>();
        popups.showPopup<RatePopup>();
        await game.tap("Choice3");
        popups.showPopup<LevelOfFunPopup>();
        await game.tap("Choice2");

        Assert.Equal(3, RatePopup.SELECTED_DIFFICULTY);
        Assert.False(popups.isActivePopups());
    });
}
