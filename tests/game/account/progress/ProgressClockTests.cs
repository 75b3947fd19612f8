using Velmora.Engine;
using Velmora.Game.Account.Progress;
using Velmora.Game.Core.Time;
using Xunit;

namespace Velmora.Tests.Game.Account.Progress;

public sealed class ProgressClockTests : IDisposable
{
    private const int QUARTER = 900, MINUTE = 60, HOUR = 3600, DAY = 24 * HOUR;

    private readonly World _world = new();

    public void Dispose() => _world.Dispose();

    /// <summary>A quarter of an hour was given a minute ago. The progress was written by the clock of a device.</summary>
    [Theory]
    [InlineData(0, 0, true)]
    [InlineData(-3 * HOUR, -3 * HOUR, true)]
    [InlineData(3 * HOUR, 3 * HOUR, true)]
    [InlineData(-3 * HOUR, -3 * HOUR, false)]
    [InlineData(2 * DAY, 2 * DAY, false)]
    [InlineData(0, 70 * DAY, true)]
    [InlineData(2 * DAY, 0, true)]
    public void anOlderProgressKeepsWhatItHasWhenAServerTellsTheTime(int wrongThen, int wrongNow, bool knowsItsClock)
    {
        var now = TimeUtils.getUnixTimestamp();
        var then = now - MINUTE + wrongThen;
        _world.clock.wrongBy = TimeSpan.FromSeconds(wrongNow);
        PlayerTime.followServer(() => now);
        var progress = new PlayerPersistenceManager("Player.enc", null, null);
        progress.setPlayerData(new PlayerData
        {
            clock = knowsItsClock ? then : 0, unlimitedBombTimestamp = then + QUARTER, unlimitedRocketTimestamp = then - 9 * DAY,
        });
        // Else the game would ask which progress to keep, though nothing was played.
        Assert.Equal(then - 9 * DAY, progress.player.unlimitedRocketTimestamp);
        Assert.InRange(PlayerTime.getSecondsUntil(progress.player.unlimitedBombTimestamp), QUARTER - MINUTE, QUARTER);

        // From now on the device's clock doesn't matter.
        _world.clock.wrongBy = TimeSpan.FromDays(-30);
        now += 2 * MINUTE;
        progress.setPlayerData(progress.player.createCopy());
        Assert.InRange(PlayerTime.getSecondsUntil(progress.player.unlimitedBombTimestamp), QUARTER - 3 * MINUTE, QUARTER - 2 * MINUTE);
    }

    [Fact]
    public void nothingEndsBeforeTheServerHasToldTheTime()
    {
        _world.clock.wrongBy = TimeSpan.FromDays(70);
        var progress = new PlayerPersistenceManager("Player.enc", null, null);
        progress.setPlayerData(new PlayerData { clock = 1000, serverClock = 1000, unlimitedBombTimestamp = 1000 + QUARTER });
        progress.followClock();
        PlayerTime.followServer(static () => 1000 + MINUTE);
        progress.followClock();
        Assert.Equal(QUARTER - MINUTE, PlayerTime.getSecondsUntil(progress.player.unlimitedBombTimestamp));
    }

    /// <summary>However often the clock of a device is set, nobody has a free booster for longer than it was given for.</summary>
    [Fact]
    public void nobodyGetsTimeBySettingTheClock()
    {
        PlayerTime.isDevices = true;
        var progress = new PlayerPersistenceManager("Player.enc", null, null);
        progress.setPlayerData(new PlayerData());
        progress.player.unlimitedBombTimestamp = PlayerTime.now + QUARTER;
        var used = 0;
        for (var round = 0; round < 20; round++)
        {
            // The game is closed, the clock set somewhere, and the game opened again for five minutes.
            _world.clock.wrongBy = TimeSpan.FromSeconds((round % 4) switch { 0 => 70 * DAY, 1 => 0, 2 => -HOUR, _ => 5 * MINUTE });
            progress.setPlayerData(progress.player.createCopy());
            for (var minute = 0; minute < 5; minute++)
            {
                used += PlayerTime.getSecondsUntil(progress.player.unlimitedBombTimestamp) > 0 ? MINUTE : 0;
                _world.clock.shift += TimeSpan.FromSeconds(MINUTE);
                progress.followClock();
            }
        }
        Assert.InRange(used, QUARTER - 5 * MINUTE, QUARTER + MINUTE);
    }
}
