using Velmora.Engine;
using Velmora.Game.Account.Progress;
using Velmora.Game.Core.Time;
using Velmora.Game.Economy;
using Velmora.Game.Economy.Multiplier;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Match3.Boosters;
using Xunit;
using static Velmora.Tests.Desktop.BoosterGame;

namespace Velmora.Tests.Desktop;

/// <summary>What the player has for a time.</summary>
public sealed class TimedGoodsTests : IDisposable
{
    internal const int QUARTER = 15 * 60;

    private readonly string _folder = Directory.CreateTempSubdirectory("timed").FullName;

    public void Dispose() => Directory.Delete(_folder, true);

    [Fact]
    public void aClockThatIsSetRightMakesNothingLastLonger()
    {
        var rightClock = new WorldOptions().startUtc;
        RoomGame.play(_folder, giveAll, startUtc: rightClock.AddDays(2));
        RoomGame.play(_folder, static async game =>
        {
            assertLeft(QUARTER);
            service<ILivesManager>().resetUnlimitedLives();
            service<ILivesManager>().removeLife();
            await game.seconds(service<ILivesManager>().getSecondsToRegenerateLife() + 2);
            Assert.Equal(5, service<ILivesManager>().getLives());
        }, startUtc: rightClock);
    }

    [Fact]
    public void aLifeComesBackInTimeThoughTheClockWasSetBackMeanwhile()
    {
        var rightClock = new WorldOptions().startUtc;
        RoomGame.play(_folder, static game =>
        {
            service<ILivesManager>().removeLife();
            return Task.CompletedTask;
        }, startUtc: rightClock.AddDays(2));
        RoomGame.play(_folder, static async game =>
        {
            Assert.Equal(4, service<ILivesManager>().getLives());
            await game.seconds(service<ILivesManager>().getSecondsToRegenerateLife());
            Assert.Equal(5, service<ILivesManager>().getLives());
        }, startUtc: rightClock);
    }

    /// <summary>It is set right between two starts, or while the game runs.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void whatAWrongClockHasEndedComesBackOnceWhenItIsSetRight(bool whilePlaying)
    {
        var start = new WorldOptions().startUtc;
        RoomGame.play(_folder, giveAll, startUtc: start);
        RoomGame.play(_folder, async game =>
        {
            await game.seconds(2);
            assertLeft(0);
            if (!whilePlaying)
                return;
            game.world.clock.wrongBy = TimeSpan.FromDays(-70);
            await game.seconds(2);
            assertLeft(QUARTER);
        }, startUtc: start.AddDays(70));
        RoomGame.play(_folder, async game =>
        {
            await game.seconds(2);
            assertLeft(QUARTER);
            game.world.clock.shift += TimeSpan.FromSeconds(QUARTER);
            await game.seconds(2);
            assertLeft(0);
            game.world.clock.wrongBy = TimeSpan.FromHours(-1);
            await game.seconds(2);
            assertLeft(0);
        }, startUtc: start.AddMinutes(1));
    }

    [Theory]
    [InlineData(2)]
    [InlineData(-2)]
    public void aClockThatIsSetWhileTheGameRunsChangesNothing(int days) => RoomGame.play(null, async game =>
    {
        await giveAll(game);
        game.world.clock.wrongBy = TimeSpan.FromDays(days);
        await game.seconds(2);
        assertLeft(QUARTER);
        game.world.clock.shift += TimeSpan.FromSeconds(QUARTER / 2);
        await game.seconds(2);
        assertLeft(QUARTER / 2);
        game.world.setPaused(true);
        game.world.clock.wrongBy = TimeSpan.Zero;
        game.world.setPaused(false);
        await game.seconds(2);
        assertLeft(QUARTER / 2);
        game.world.clock.shift += TimeSpan.FromSeconds(QUARTER / 2);
        await game.seconds(2);
        assertLeft(0);
    });

    [Fact]
    public void aGameThatIsKilledAfterItsClockWasSetKeepsWhatItHasForATime() => RoomGame.play(_folder, static async game =>
    {
        await giveAll(game);
        await game.seconds(2);
        game.world.clock.wrongBy = TimeSpan.FromDays(2);
        await game.seconds(1);
        var save = new PlayerPersistenceManager("Player.enc", service<IFileEncryption>(), null);
        save.load();
        Assert.InRange(save.player.unlimitedBombTimestamp - TimeUtils.getUnixTimestamp(), QUARTER - 10, QUARTER);
    });

    [Fact]
    public void anotherProgressBringsItsOwnTimes() => RoomGame.play(null, static async game =>
    {
        var (progress, without) = (service<IPlayerPersistenceManager>(), player.createCopy());
        await giveAll(game);
        var with = player.createCopy();
        progress.setPlayerData(without);
        await game.seconds(1);
        assertLeft(0);
        progress.setPlayerData(with);
        await game.seconds(1);
        assertLeft(QUARTER);
    });

    /// <summary>The clock is set right while the game runs.</summary>
    [Fact]
    public void whatIsWonRightAfterTheClockWasSetBackLastsAsLongAsItSays()
    {
        RoomGame.play(_folder, static async game =>
        {
            service<IUnlimitedBoostersManager>().setUnlimitedFor(PreGameBoosterTypes.BOMB, QUARTER, false);
            await game.seconds(20);
            game.world.clock.shift -= TimeSpan.FromDays(2);
            await game.frames();
            Assert.InRange(service<IUnlimitedBoostersManager>().getExpirationTime(PreGameBoosterTypes.BOMB), QUARTER - 30, QUARTER);
            service<ILivesManager>().setUnlimitedLives(QUARTER / 60);
            await game.seconds(1);
            Assert.InRange(service<ILivesManager>().getUnlimitedLivesSeconds(), QUARTER - 5, QUARTER);
        });
        RoomGame.play(_folder, static game =>
        {
            Assert.InRange(service<ILivesManager>().getUnlimitedLivesSeconds(), 1, QUARTER);
            return Task.CompletedTask;
        }, startUtc: new WorldOptions().startUtc.AddDays(-2).AddMinutes(2));
    }

    internal static async Task giveAll(GameDriver game)
    {
        service<ILivesManager>().setUnlimitedLives(QUARTER / 60);
        foreach (var type in Enum.GetValues<PreGameBoosterTypes>())
            service<IUnlimitedBoostersManager>().setUnlimitedFor(type, QUARTER, false);
        service<ICurrencyMultiplierModeScheduler>().scheduleFor(CurrencyTypes.COINS, 2, QUARTER);
        await game.seconds(1);
    }

    /// <summary>What the player sees of it, and what counts.</summary>
    internal static void assertLeft(int seconds)
    {
        var (lives, boosters) = (service<ILivesManager>(), service<IUnlimitedBoostersManager>());
        var types = Enum.GetValues<PreGameBoosterTypes>();
        Assert.All((int[])[
            lives.getUnlimitedLivesSeconds(), .. types.Select(boosters.getExpirationTime),
            service<ICurrencyMultiplierPersistance>().getTimer(CurrencyTypes.COINS)],
            left => Assert.InRange(Math.Max(0, left), Math.Max(0, seconds - 90), seconds));
        Assert.Equal((seconds > 0, seconds > 0 ? 2 : 1),
            (lives.areLivesUnlimited(), service<ICurrencyMultiplierModeEnabler>().getMultiplier(CurrencyTypes.COINS)));
        Assert.All(types, type => Assert.Equal(seconds > 0, boosters.isUnlimited(type)));
    }

    /// <summary>A prize begins a time for every currency, and what comes later may make that of the coins longer.</summary>
    [Fact]
    public void theSignForDoubledCoinsTellsTheirTimeAloneAndKnowsItAgainAtTheNextStart()
    {
        RoomGame.play(_folder, static async game =>
        {
            service<IRewardManager>().applyReward(
                new RewardsConfig.RewardItem { multiplyCurrencyMode = { enableFor = 1, multipliers = { [CurrencyTypes.COINS] = 2 } } }, RewardTypes.UNKNOWN);
            service<ICurrencyMultiplierModeScheduler>().scheduleFor(CurrencyTypes.COINS, 2, 3600);
            for (var left = 3659; left > 3590; left--)
            {
                await game.seconds(1);
                Assert.InRange(read()!.Value.TotalSeconds, left - 2, left);
            }
            RoomGame.picture(game, "timed-sign");
        });
        RoomGame.play(_folder, static game =>
        {
            Assert.InRange(read()!.Value.TotalMinutes, 55, 60);
            return Task.CompletedTask;
        }, startUtc: new WorldOptions().startUtc.AddMinutes(1.5), onStarted: static game => game.world.onPhase(FramePhase.EndOfFrame, static () => read()));

        static TimeSpan? read() => World.current.find("DoubleCoins") is { } sign
            ? TimeSpan.Parse(sign.getAllInChildren<Label>().Single(static label => label.name == "Time").text)
            : null;
    }

    /// <summary>The prize of the star rush lets coins count double, and those of the cup and of a level with one try come meanwhile.</summary>
    [Fact]
    public void giftsForATimeSayWhatTheyAreAndWhatTheyMultiplyIsShownAsItIsPaid() => RoomGame.play(null, static async game =>
    {
        Assert.Contains("30m", await open(211, "double"));
        Assert.True(game.find("SecondRow/DoubleCoins").isActive);
        var coins = player.currencies.coins;
        Assert.Contains("400", await open(201, "doubled"));
        Assert.Equal(coins + 400, player.currencies.coins);
        await open(718, "rainbow");
        await openStartPopup(game);
        await game.seconds(0.5f);
        picture("start");
        Assert.True(player.preGameBoosters.isEnabled((int)PreGameBoosterTypes.RAINBOW));

        async Task<List<string>> open(int rewardId, string name)
        {
            service<IRewardManager>().applyReward(rewardId, RewardTypes.STAR_RUSH);
            service<IUniversalRewardPopupController>().setRewardId(rewardId).setHeader("purchaseComplete").showPopup();
            var popup = await game.shown(nameof(UniversalRewardPopup));
            await game.seconds(2);
            await game.tap(game.placeOf(popup));
            await game.seconds(2.5f);
            picture(name);
            var words = popup.getAllInChildren<Label>().ConvertAll(static label => label.text);
            while (game.world.find(nameof(UniversalRewardPopup)) != null)
            {
                await game.tap(game.placeOf(popup));
                await game.seconds(1);
            }
            await game.seconds(0.5f);
            picture(name + "-after");
            return words;
        }

        void picture(string name) => RoomGame.picture(game, "timed-" + name);
    });

    /// <summary>The free time ends at some moment between the press and the last booster's fall.</summary>
    [Fact]
    public void aBoosterThatWasFreeWhenTheLevelBeganTakesNoneOfThePlayersOwn() => RoomGame.play(null, static async game =>
    {
        foreach (var type in Enum.GetValues<PreGameBoosterTypes>())
            player.preGameBoosters.setCount((int)type, 1);
        for (var wait = 0f; wait < 3; wait += 0.2f)
        {
            foreach (var type in Enum.GetValues<PreGameBoosterTypes>())
                service<IUnlimitedBoostersManager>().setUnlimitedFor(type, 3, false);
            await game.seconds(wait);
            await enter(game, 29);
            Assert.All(player.preGameBoosters.getBoostersInventory(), static owned => Assert.Equal(1, owned.Value));
            await game.seconds(3);
            await RoomGame.leave(game);
            await game.gone("LevelView");
        }
    });
}
