using Velmora.Engine;
using Velmora.Game.Economy;
using Velmora.Game.Economy.Multiplier;
using Velmora.Game.Match3.Boosters;
using Xunit;
using static Velmora.Tests.Desktop.BoosterGame;

namespace Velmora.Tests.Desktop;

/// <summary>What the player has for a time.</summary>
public sealed class TimedGoodsTests : IDisposable
{
    private const int QUARTER = 15 * 60;

    private readonly string _folder = Directory.CreateTempSubdirectory("timed").FullName;

    public void Dispose() => Directory.Delete(_folder, true);

    [Fact]
    public void aClockThatIsSetRightMakesNothingLastLonger()
    {
        var rightClock = new WorldOptions().startUtc;
        RoomGame.play(_folder, static async game =>
        {
            service<ILivesManager>().setUnlimitedLives(QUARTER / 60);
            foreach (var type in Enum.GetValues<PreGameBoosterTypes>())
                service<IUnlimitedBoostersManager>().setUnlimitedFor(type, QUARTER, false);
            service<ICurrencyMultiplierModeScheduler>().scheduleFor(CurrencyTypes.COINS, 2, QUARTER);
            await game.seconds(1);
        }, startUtc: rightClock.AddDays(2));
        RoomGame.play(_folder, static async game =>
        {
            Assert.All((int[])[
                service<ILivesManager>().getUnlimitedLivesSeconds(),
                .. Enum.GetValues<PreGameBoosterTypes>().Select(service<IUnlimitedBoostersManager>().getExpirationTime),
                service<ICurrencyMultiplierPersistance>().getTimer(CurrencyTypes.COINS)],
                static left => Assert.InRange(left, QUARTER - 60, QUARTER));
            service<ILivesManager>().resetUnlimitedLives();
            service<ILivesManager>().removeLife();
            await game.seconds(service<ILivesManager>().getSecondsToRegenerateLife() + 2);
            Assert.Equal(5, service<ILivesManager>().getLives());
        }, startUtc: rightClock);
    }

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
