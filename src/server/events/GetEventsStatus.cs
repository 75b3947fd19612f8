/*
 * Asking for the status can itself move the player into a new round, before each event is
 * described.
 */
using Newtonsoft.Json.Linq;
using Velmora.Game.Core.Time;

namespace Velmora.Server.Events;

/// <summary>Says how every live event stands for a player.</summary>
public sealed class GetEventsStatus : ServerCommand
{
    /// <summary>
    /// Fixed all year, so daylight saving doesn't shift midnight.
    /// </summary>
    private static readonly TimeSpan PACIFIC_OFFSET = TimeSpan.FromSeconds(-TimeUtils.SECONDS_BEHIND_IN_PACIFIC_TIME);

    public override CommandReply execute(CommandRequest request)
    {
        var player = new PlayerEvents(request);
        var events = player.report(request.number("currentLevel"));
        // Must follow the report, which may join or end entries.
        player.save();
        // At 18:00 there, 21600 seconds remain; at midnight exactly 86400, never 0.
        var pacificNow = DateTimeOffset.FromUnixTimeSeconds(request.now).ToOffset(PACIFIC_OFFSET);
        return CommandReply.success(new JObject
        {
            ["events"] = events,
            ["timeTillMidnight"] = (int)(TimeSpan.FromDays(1) - pacificNow.TimeOfDay).TotalSeconds,
        });
    }
}
