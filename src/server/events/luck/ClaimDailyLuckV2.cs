/*
 * Moves the player's daily_luck row on at most once a day, and answers with the seconds to the
 * next day either way.
 */
using Newtonsoft.Json.Linq;
using StatusCode = Velmora.Game.Net.Transport.ClientServerAPICodes.StatusCode;

namespace Velmora.Server.Events.Luck;

/// <summary>Hands today's reward over, once a day.</summary>
public sealed class ClaimDailyLuckV2 : ServerCommand
{
    public override CommandReply execute(CommandRequest request)
    {
        var luck = new DailyLuck(request);
        var data = new JObject { ["nextTimeToRequest"] = luck.secondsToTomorrow };
        if (luck.isClaimedToday)
            return new CommandReply(StatusCode.REWARD_IS_NOT_AVAILABLE, data);
        // After day 7 the row goes back to 1, since 7 % 7 + 1 = 1.
        luck.claim();
        return CommandReply.success(data);
    }
}
