using Velmora.Game.Core.Time;
using Velmora.Server.Store;

namespace Velmora.Server.Events;

/// <summary>How many levels a day a player has lately won.</summary>
public static class PlayerPace
{
    private const int DAY = TimeUtils.SECONDS_IN_A_DAY;
    private const int DAYS_KEPT = 7;
    private const int SLOWEST = 3;
    private const int FASTEST = 60;

    /// <summary>What is assumed of a player who has not been seen before today.</summary>
    private const int UNKNOWN = 8;

    public static void note(Database database, string playerId, int level, int now)
    {
        if (database.run("INSERT OR IGNORE INTO event_day VALUES (@0, @1, @2)", playerId, now / DAY, level) > 0)
            database.run("DELETE FROM event_day WHERE player_id = @0 AND day < @1", playerId, now / DAY - DAYS_KEPT);
    }

    /// <summary>Today is not over, and doesn't count.</summary>
    public static int levelsADay(Database database, string playerId)
    {
        var days = database.query("SELECT day, level FROM event_day WHERE player_id = @0 ORDER BY day", playerId);
        if (days is not [var first, .., var last])
            return UNKNOWN;
        var pace = ((double)last.number("level") - first.number("level")) / (last.number("day") - first.number("day"));
        return (int)Math.Round(Math.Clamp(pace, SLOWEST, FASTEST));
    }
}
