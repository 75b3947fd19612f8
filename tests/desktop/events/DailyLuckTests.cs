using System.Numerics;
using Velmora.Engine;
using Velmora.Game.Account.Levels;
using Velmora.Game.App.Scenes;
using Velmora.Game.App.Session;
using Velmora.Game.Content.Configs;
using Velmora.Game.Economy;
using Velmora.Game.Economy.Multiplier;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Economy.Wallet;
using Velmora.Game.Events.Framework;
using Velmora.Game.Events.Luck;
using Velmora.Game.Events.Luck.Screens;
using Velmora.Game.Ui.Popups;
using Xunit;

namespace Velmora.Tests.Desktop.Events;

public sealed class DailyLuckTests : IDisposable
{
    private const string POPUP = nameof(DailyLuckUniversalPopup);
    private const int FIRST_DAY = 341;
    private const int FIRST_DAYS_CRYSTALS = 10;

    /// <summary>One of each kind that a reward can hold.</summary>
    private static readonly Action<RewardsConfig.RewardItem>[] _goods =
    [
        static reward => reward.coins = 1_000_000, static reward => reward.crystals = 1, static reward => reward.dice = 1,
        static reward => reward.hammer = 1, static reward => reward.train = 1, static reward => reward.firework = 1,
        static reward => reward.tickets = 1, static reward => reward.bonusCredits = 1, static reward => reward.animationCredits = 1,
        static reward => reward.preLevelBooster1 = 1, static reward => reward.preLevelBooster2 = 1, static reward => reward.preLevelBooster3 = 1,
        static reward => reward.preLevelBooster4 = 1, static reward => reward.restoreLives = true, static reward => reward.unlimitedLivesfor = 720,
        static reward => reward.unlimitedRocket = 1, static reward => reward.unlimitedGlider = 1, static reward => reward.unlimitedBomb = 1,
        static reward => reward.unlimitedRainbow = 1, static reward => reward.generator = true, static reward => reward.additionalMoves = 1,
    ];

    private readonly EventLife _life = new("dailyLuck");

    public void Dispose() => _life.Dispose();

    [Fact]
    public void eachDayTurnsItsCardAndPaysOnceButNeverInterruptsALevel() => _life.sit(static async me =>
    {
        var (game, before) = (me.game, me.crystals);
        await game.tap("Panel/Side/Card/Claim");
        await game.tap(game.placeOf(game.find("Card/Claim")));
        await game.gone(POPUP, 3);
        Assert.Equal((before + FIRST_DAYS_CRYSTALS, true), (me.crystals, EventPlayer.get<IPopupConflictsMonitor>().dailyLuckFlowEnded));

        await RoomGame.enterLevel(game);
        game.world.clock.shift += TimeSpan.FromDays(1);
        await game.seconds(2);
        Assert.False(me.sees(POPUP));
        await RoomGame.leave(game);
        await game.seconds(2);
        me.picture("luck-icon");
        var meters = smallMeters(game);
        await game.tap("DailyLuckIcon/Icon");
        for (var day = 2; day <= 8; day++)
        {
            await game.shown(POPUP, 70);
            for (var i = 0; i < 6; i++)
            {
                await game.seconds(0.3f);
                me.picture($"luck-{day}-{i}", 1440);
            }
            var cards = game.find(POPUP).getAllInChildren<DailyLuckUICard>();
            var today = (day - 1) % cards.Count;
            Assert.Equal(cards.Select((_, i) => (i < today, i == today, i > today)),
                cards.Select(static card => (shows(card, "Done"), card.rewards.Count > 0, shows(card, "Closed"))));
            await game.press(Key.Escape);
            await game.seconds(0.55f);
            me.picture($"luck-{day}-flight", 1440);
            Assert.True(shows(cards[today], "Done"));
            await game.gone(POPUP);
            // In the room their other place is taken.
            Assert.Equal(meters, smallMeters(game));
            await game.seconds(1);
            var wallet = GameSession.getModel().getContext<WalletContext>(WalletContext.NAME)!;
            Assert.Equal(($"{me.crystals}", false), (wallet.getMeter(CurrencyTypes.CRYSTALS)!.text, wallet.isFakeWalletBar));
            game.world.clock.shift += TimeSpan.FromDays(1);
        }
        await me.comeToRest();
        EventPlayer.get<IConfigProvider>().getConfig<FeatureUnlockConfig>().dailySpin =
            EventPlayer.get<ILevelProgression>().getLevelNumber();
        game.world.clock.shift += TimeSpan.FromDays(1);
        await game.seconds(70);
        Assert.False(me.sees(POPUP));
    });

    [Fact]
    public void theCardSaysWhatThePurseGainsAlsoWhileCoinsCountDouble()
    {
        _life.replace("Server/dailyLuck.json", $"{{\"rewardIds\": [{string.Join(", ", Enumerable.Repeat(FIRST_DAY, 7))}]}}");
        _life.sit(static async me =>
        {
            var game = me.game;
            await me.comeToRest();
            EventPlayer.get<ICurrencyMultiplierModeScheduler>().scheduleFor(CurrencyTypes.COINS, 2, 3 * 24 * 3600);
            game.world.clock.shift += TimeSpan.FromDays(1);
            await game.shown(POPUP, 70);
            await game.seconds(2);
            me.picture("luck-doubled", 1440);
            var card = game.find(POPUP).getAllInChildren<DailyLuckUICard>().Single(static card => card.rewards.Count > 0);
            Assert.Contains("x100", card.sceneObject.getAllInChildren<Label>().ConvertAll(static label => label.text));
            var coins = coinsOf();
            await game.press(Key.Escape);
            await game.gone(POPUP);
            await game.seconds(1);
            Assert.Equal(coins + 100, coinsOf());
            Assert.Equal($"{coinsOf()}", GameSession.getModel().getContext<WalletContext>(WalletContext.NAME)!.getMeter(CurrencyTypes.COINS)!.text);
        });

        static int coinsOf() => EventPlayer.get<ICurrencyManager>().getCurrency(CurrencyTypes.COINS);
    }

    /// <summary>The buttons would come in before it, and leave again at once.</summary>
    [Fact]
    public void theDaysCardComesBetweenTheOpeningCurtains() => _life.sit(static async me =>
    {
        await me.comeToRest();
        me.game.world.clock.shift += TimeSpan.FromDays(1);
        EventPlayer.get<IDailyLuckController>().setTimeToNextRequest(0);
        EventPlayer.get<ISceneLoader>().loadScene(Scenes.RoomScene);
        await me.game.shown("SceneTransitionScreen");
        await me.game.gone("SceneTransitionScreen");
        Assert.True(me.sees(POPUP));
        await me.comeToRest();
        Assert.NotNull(me.game.reachable("RoomHud/Play/Body"));
    });

    [Fact]
    public void aRequestThatIsDueInDaysIsMadeAtOnceSinceTheClockHasBeenSetBack() => _life.sit(static async me =>
    {
        await me.comeToRest();
        var requests = 0;
        me.line.loses = command =>
        {
            requests += command == GetDailyLuckCommand.name ? 1 : 0;
            return false;
        };
        foreach (var (hours, made) in new[] { (36, 0), (72, 1) })
        {
            EventPlayer.get<IDailyLuckController>().setTimeToNextRequest(hours * 3600);
            await Furnishing.goToRoom(me.game, 1);
            Assert.Equal(made, requests);
        }

        // Nobody waits for their card longer than the server has told.
        EventPlayer.get<IDailyLuckController>().setTimeToNextRequest(5);
        me.game.world.clock.shift -= TimeSpan.FromHours(12);
        await me.game.seconds(6);
        await Furnishing.goToRoom(me.game, 1);
        Assert.Equal(2, requests);
    });

    [Fact]
    public void whatACardHoldsIsSpreadOverItsRows() => _life.sit(static me =>
    {
        var cards =
            EventStage.popups.getPopup<DailyLuckUniversalPopup>(true)!.sceneObject.getAllInChildren<DailyLuckUICard>(includeInactive: true);
        foreach (var (card, rows) in new[] { (cards[0], "1 2 2+1 2+2 3+2 6"), (cards[^1], "1 2 3 2+2 3+2 6") })
            Assert.Equal(rows, string.Join(' ', Enumerable.Range(1, 6).Select(kinds =>
            {
                card.initialize(rewardOf(kinds), 1, 1);
                return string.Join('+', card.sceneObject.getAllInChildren<GridGroup>(includeInactive: true)
                    .Select(static grid => grid.transform.childCount).Where(static count => count > 0));
            })));
        return Task.CompletedTask;
    });

    /// <summary>From one thing to all kinds that a reward knows.</summary>
    [Theory]
    [InlineData("Day2"), InlineData("Day7")]
    public void nothingOnACardCoversAnotherOrItsEdge(string day) => _life.sit(async me =>
    {
        await me.comeToRest();
        EventStage.popups.showPopup<DailyLuckUniversalPopup>();
        var card = me.game.find(day).get<DailyLuckUICard>()!;
        for (var kinds = 1; kinds <= _goods.Length; kinds++)
        {
            card.initialize(rewardOf(kinds), 1, 1);
            await me.game.seconds(1.5f);
            var free = me.game.find(day + "/Turn/Face").transform.worldRect;
            free = free with { height = me.game.find(day + "/Turn/Face/Today").transform.worldRect.min.Y - free.y };
            var places = card.rewards.ConvertAll(static item =>
                item.sceneObject.child("Slot")!.transform.worldRect.union(item.sceneObject.child("Count")!.transform.worldRect));
            Assert.Equal(kinds, places.Count);
            foreach (var (i, place) in places.Index())
            {
                Assert.True(place.union(free) == free, $"{kinds} kinds: number {i} sticks out");
                Assert.DoesNotContain(places.Skip(i + 1), other => other.overlaps(place));
            }
        }
    });

    [Theory]
    [InlineData("lost")]
    [InlineData("refused")]
    [InlineData("paid")]
    public void aClaimThatGoesWrongOrIsKilledHoldsNobodyAndIsPaidOnce(string fate)
    {
        var before = 0;
        _life.sit(async me =>
        {
            before = me.crystals;
            foreach (var error in new[] { "faced disconnect", "completed with error", "status_code" })
                me.game.expectError(error);
            me.line.staysDown = true;
            me.line.loses = command => command == ClaimDailyLuckCommand.name && fate == "lost";
            me.line.fails = command => command == ClaimDailyLuckCommand.name && fate == "refused";
            await me.game.tap("Card/Claim");
            if (fate == "paid")
                await me.game.until(() => me.crystals > before, "the payment");
            else
                await me.game.gone(POPUP, 6);
            me.kill();
        });
        _life.sit(me =>
        {
            Assert.Equal((before + FIRST_DAYS_CRYSTALS, false), (me.crystals, me.sees(POPUP)));
            return Task.CompletedTask;
        });
    }

    [Fact]
    public void aClaimThatIsAnsweredLateClosesTheCardThatWasOpenedAgainMeanwhile() => _life.sit(static async me =>
    {
        var before = me.crystals;
        me.line.takes = static command => command == ClaimDailyLuckCommand.name ? 8 : 0;
        await me.game.tap("Card/Claim");
        await me.game.gone(POPUP, 11);
        await me.game.tap("DailyLuckIcon/Icon");
        await me.game.shown(POPUP);
        await me.game.gone(POPUP, 5);
        Assert.Equal(before + FIRST_DAYS_CRYSTALS, me.crystals);
    });

    private static Vector2 smallMeters(GameDriver game) => game.find("WalletBar/SecondRow").transform.anchoredPosition;

    private static bool shows(DailyLuckUICard card, string face) => card.sceneObject.child("Turn")!.child(face)!.isActive;

    private static RewardsConfig.RewardItem rewardOf(int kinds)
    {
        var reward = new RewardsConfig.RewardItem();
        foreach (var add in _goods.Take(kinds))
            add(reward);
        return reward;
    }
}
