using Velmora.Game.Account.Progress;

namespace Velmora.Game.Account.Levels;

/// <inheritdoc cref="IWeeklyLevelCounter"/>
/// <remarks>A week begins with the first win after the last one ended; that win itself is not counted.</remarks>
public sealed class WeeklyLevelCounter(IPlayerPersistenceManager playerPersistenceManager) : IWeeklyLevelCounter
{
    public void calculate()
    {
        var player = playerPersistenceManager.player;
        var now = new DateTimeOffset(World.current.clock.utcNow, TimeSpan.Zero);
        if (now <= DateTimeOffset.FromUnixTimeSeconds(player.weeklyLevelsTs))
        {
            player.weeklyLevels++;
            return;
        }
        player.weeklyLevels = 0;
        player.weeklyLevelsTs = (int)new DateTimeOffset(now.Date.AddDays(7), TimeSpan.Zero).ToUnixTimeSeconds();
    }
}
