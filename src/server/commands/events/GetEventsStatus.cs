/*
 * Answers with one idle entry for each GameEventType and with the seconds that are left until
 * midnight at a fixed offset from UTC.
 */
using Newtonsoft.Json.Linq;
using Velmora.Game.Events;

namespace Velmora.Server.Commands.Events;

/// <summary>Says how every live event stands for a player.</summary>
public sealed class GetEventsStatus : ServerCommand
{
    /// <summary>
    /// Knows no daylight saving, so midnight falls at 08:00 UTC all year.
    /// </summary>
    private static readonly TimeSpan PACIFIC_OFFSET = TimeSpan.FromHours(-8);

    public override CommandReply execute(CommandRequest request)
    {
        // At 20:30 UTC it is 12:30 here, which leaves 41400 seconds; at midnight itself the answer
        // is 86400, not 0.
        var pacificNow = DateTimeOffset.FromUnixTimeSeconds(request.now).ToOffset(PACIFIC_OFFSET);
        return CommandReply.success(new JObject
        {
            ["events"] = new JArray(Enum.GetValues<GameEventType>().Select(describe)),
            ["timeTillMidnight"] = (int)(TimeSpan.FromDays(1) - pacificNow.TimeOfDay).TotalSeconds,
        });
    }

    // No live event runs yet.
    private static JObject describe(GameEventType type) => new()
    {
        ["eventType"] = (int)type,
        ["available"] = false,
        ["joined"] = false,
        ["completed"] = false,
        ["activated"] = false,
        ["timeToNextEvent"] = 0,
        ["id"] = 0,
    };
}
