/*
 * Takes a generator from purchase to last payout, including purchases that are cancelled, approved
 * late or cut off from the server. The constructor replaces the generator config before any
 * sitting, and each test then runs one or more sittings of the same life, so what the server has
 * recorded carries over from one to the next. The practice store decides how a purchase ends, and
 * the tests compare keys and model values with the constants written into that config.
 */
using Velmora.Engine;
using Velmora.Game.Account.Levels;
using Velmora.Game.App.Session;
using Velmora.Game.Content.Configs;
using Velmora.Game.Economy;
using Velmora.Game.Economy.Rewards.Popup;
using Velmora.Game.Economy.Store.Platform;
using Velmora.Game.Economy.Store.Practice;
using Velmora.Game.Events.Credits;
using Velmora.Game.Events.Generator;
using Velmora.Game.Events.Generator.Commands;
using Velmora.Game.Events.Generator.Screens;
using Xunit;

namespace Velmora.Tests.Desktop.Events;

/// <summary>
/// xUnit makes a new instance for each test, so no test sees the life of another.
/// </summary>
public sealed class GeneratorTests : IDisposable
{
    /// <summary>
    /// Also written into the config as the limit of the first generator, so the loop over the turns
    /// and the config agree.
    /// </summary>
    private const int TURNS = 3;
    /// <summary>
    /// Has to match what reward 381 pays, as the config names the reward only by its id.
    /// </summary>
    private const int KEYS_A_TURN = 6;

    private readonly EventLife _life = new("generator");

    /// <summary>
    /// The doubled dollar sign lets the JSON keep its single braces, while TURNS goes in between
    /// double ones. The order matters: buyGenerator(0) buys the first entry and buyGenerator(1) the
    /// second, with its limit of 20.
    /// </summary>
    public GeneratorTests() => _life.replace("Configs/generator.json", $$"""
        {"name": "generator", "version": 1000, "generators": [
          {"rewardId": 381, "packName": "Generator1", "rewardsLimit": {{TURNS}}}, {"rewardId": 382, "packName": "Generator2", "rewardsLimit": 20}]}
        """);

    /// <summary>
    /// Looked up anew at each read, so it belongs to the sitting that is running.
    /// </summary>
    private static int keys => EventPlayer.get<ICurrencyManager>().getCurrency(CurrencyTypes.ANIMATION_CREDITS);

    private static ILimitedTimeGeneratorManager generator => EventPlayer.get<ILimitedTimeGeneratorManager>();

    /// <summary>
    /// The cast gives the tests access to the store's answer and to its deferred purchases.
    /// </summary>
    private static PracticeStore store => (PracticeStore)EventPlayer.get<IStore>();

    public void Dispose() => _life.Dispose();

    [Fact]
    public void aBoughtGeneratorPaysWhatItShowsAtEachTurnAndOffersAnotherAfterTheLast() => _life.sit(static async me =>
    {
        var game = me.game;
        // Set before the purchase, so that the store sells without a sheet to tap.
        store.answer = PracticeAnswer.Sell;
        GameSession.getModel().runCommand("showAnimationCreditsPopup");
        await game.tap("SeeMore");
        await game.seconds(0.8f);
        me.picture("generator-offer", 1440);
        await game.tap("Pack1/Buy");
        await game.shown(nameof(GeneratorPurchaseConfirmedPopup));
        await game.seconds(0.8f);
        me.picture("generator-bought");
        await me.comeToRest();
        Assert.False(CreditsCommands.isGeneratorReady);

        for (var turn = 1; turn <= TURNS; turn++)
        {
            await game.tap("GeneratorIcon/Icon");
            // Claims once more right behind the tap; the count of keys below shows that the turn
            // is still paid only once.
            generator.claimReward(null);
            // Only the first turn is pictured, in nine steps of 0.7 seconds.
            for (var i = 0; i < 9 && turn == 1; i++)
            {
                await game.seconds(0.7f);
                me.picture($"generator-{i}", 1440);
            }
            await game.tap("GeneratorRewardPopup/Collect");
            var shown = GameSession.getModel()
                .getContext<UniversalRewardPopupContext>(UniversalRewardPopupContext.NAME)!.rewards.entries.Last();
            // The popup shows the 6 keys of this turn, while the balance adds up: 6, 12, then 18.
            Assert.Equal((KEYS_A_TURN, turn * KEYS_A_TURN), (shown.count, keys));
            // After the last turn there is nothing to wind up; the offer of another generator
            // follows instead.
            if (turn == TURNS)
                break;
            await game.gone(nameof(GeneratorRewardPopup));
            await game.seconds(1);
            // A tap on the same day must bring the message and no reward.
            await game.tap("GeneratorIcon/Icon");
            await game.seconds(0.4f);
            me.picture("generator-later");
            Assert.False(me.sees(nameof(GeneratorRewardPopup)));
            Assert.Contains(game.world.findAll<Label>(), static label => label.text == "Still winding up!");
            // A day later the next turn is ready.
            game.world.clock.shift += TimeSpan.FromDays(1);
            await game.seconds(1);
        }
        await game.shown("Another/More");
        await game.seconds(0.6f);
        me.picture("generator-last", 1440);
        await game.tap("Another/More");
        await game.shown(nameof(GeneratorPopup));
        await me.comeToRest();
        Assert.Equal((false, true), (me.sees("GeneratorIcon"), CreditsCommands.isGeneratorReady));
    });

    /// <summary>An error in the log fails the test.</summary>
    [Fact]
    public void whoThinksBetterOfBuyingAGeneratorIsNoErrorAndCanStillBuyIt() => _life.sit(static async me =>
    {
        // Cancelling comes first, to show that it leaves the generator open to be bought. No
        // answer is preset here, so the store's sheet is tapped.
        foreach (var answer in new[] { "Cancel", "Confirm" })
        {
            generator.buyGenerator(0);
            await me.game.tap("Sheet/Body/" + answer);
            await me.game.seconds(2);
            Assert.Equal(answer == "Confirm", generator.isGeneratorAvailable());
        }
    });

    [Fact]
    public void aPurchaseAndAClaimWhoseRepliesAreLostCountOnceAtTheNextStart()
    {
        // One sitting for each command: the second can tap the icon only if the purchase from the
        // first has survived.
        foreach (var lost in new[] { CreateGeneratorCommand.name, ClaimGeneratorCommand.name })
            _life.sit(async me =>
            {
                me.game.expectError("faced disconnect");
                (store.answer, me.line.staysDown, me.line.loses) = (PracticeAnswer.Sell, true, command => command == lost);
                if (lost == CreateGeneratorCommand.name)
                    generator.buyGenerator(0);
                else
                    await me.game.tap("GeneratorIcon/Icon");
                // A lost reply means that the server has already done the work, so the kill comes
                // after the purchase or claim has counted there.
                await me.game.until(() => me.line.lostReplies > 0, "the reply");
                // The game has not heard of the claim, so it shows no keys yet.
                Assert.Equal(0, keys);
                me.kill();
            });
        _life.sit(static me =>
        {
            // One claim of 6 keys leaves 3 - 1 = 2 turns, and the next is not ready on the same
            // day.
            Assert.Equal((KEYS_A_TURN, TURNS - 1, false),
                (keys, read<int>("limitedTimeGenerator.rewardsLeft"), generator.isRewardAvailable()));
            return Task.CompletedTask;
        });
    }

    [Fact]
    public void aPurchaseThatIsApprovedLongAfterItsPopupHasGoneStillBringsTheGenerator()
    {
        _life.sit(static async me =>
        {
            store.answer = PracticeAnswer.Defer;
            generator.buyGenerator(1);
            await me.game.seconds(2);
            Assert.False(generator.isGeneratorAvailable());
        });
        _life.sit(static async me =>
        {
            // The approval arrives in a later sitting, without the popup that started the
            // purchase.
            store.approveDeferred();
            await me.game.shown("GeneratorIcon");
            Assert.True(generator.isRewardAvailable());
            Assert.Equal((20, false, true), (read<int>("limitedTimeGenerator.rewardsLeft"),
                read<bool>("generatorPopupItemContext1.isActive"), read<bool>("generatorPopupItemContext2.isActive")));
            var unlocks = EventPlayer.get<IConfigProvider>().getConfig<FeatureUnlockConfig>();
            // The level is set just before each check, as Select runs while the results are
            // compared. Level 0 unlocks the generator, but the player's present level does not:
            // they have to be past it.
            Assert.Equal([true, false], new[] { 0, EventPlayer.get<ILevelProgression>().getLevelNumber() }.Select(level =>
            {
                unlocks.generator = level;
                return generator.isGeneratorUnlocked();
            }));
        });
    }

    private static T read<T>(string path) => GameSession.getModel().getValue<T>(path)!;
}
