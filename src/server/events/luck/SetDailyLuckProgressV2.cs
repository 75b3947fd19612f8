/*
 * Overwrites the tester's daily_luck row with the day asked for.
 */
using Newtonsoft.Json.Linq;
using StatusCode = Velmora.Game.Net.Transport.ClientServerAPICodes.StatusCode;

namespace Velmora.Server.Events.Luck;

/// <summary>Lets a tester claim any day of the sequence now.</summary>
public sealed class SetDailyLuckProgressV2 : ServerCommand
{
    public override bool isForTesters => true;

    public override CommandReply execute(CommandRequest request)
    {
        // Day 0 or 8 is refused before anything is stored.
        if (request.number("day") is not (>= 1 and <= DailyLuckPlan.DAYS and var day))
            return new CommandReply(StatusCode.INVALID_DATA);
        // The claim date becomes 0, so isClaimedToday turns false even after a claim today.
        new DailyLuck(request).setDay(day);
        return CommandReply.success(new JObject());
    }
}
