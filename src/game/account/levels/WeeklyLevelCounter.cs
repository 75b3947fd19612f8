using Velmora.Game.Account.Progress;
using Velmora.Game.Core.Time;

namespace Velmora.Game.Account.Levels;

/// <inheritdoc cref="IWeeklyLevelCounter"/>
/// <remarks>A week begins with the first win after the last one ended; that win itself is not counted.</remarks>
public sealed class WeeklyLevelCounter(IPlayerPersistenceManager playerPersistenceManager) : IWeeklyLevelCounter
{
    public void calculate()
    {
        var player = playerPersistenceManager.player;
        var now = DateTimeOffset.FromUnixTimeSeconds(PlayerTime.now);
        // An end that is further ahead comes from a clock that was wrong.
        if (DateTimeOffset.FromUnixTimeSeconds(player.weeklyLevelsTs) is var end && now <= end && end <= now.AddDays(7))
        {
            player.weeklyLevels++;
            return;
        }
        player.weeklyLevels = 0;
        player.weeklyLevelsTs = TimeUtils.toUnix(now.Date.AddDays(7));
    }
}
