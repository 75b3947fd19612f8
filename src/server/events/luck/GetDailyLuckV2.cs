using Newtonsoft.Json.Linq;
using StatusCode = Velmora.Game.Net.Transport.ClientServerAPICodes.StatusCode;

namespace Velmora.Server.Events.Luck;

/// <summary>Names today's reward, unless it has been claimed.</summary>
public sealed class GetDailyLuckV2 : ServerCommand
{
    /// <summary>A game that could not show the reward asks again so soon.</summary>
    private const int SECONDS_TO_REMIND = 60;

    public override CommandReply execute(CommandRequest request)
    {
        var luck = new DailyLuck(request);
        var rewardId = luck.isClaimedToday ? 0 : request.server.calendar.readDailyLuck()?.rewardIds[luck.today - 1] ?? 0;
        return new CommandReply(rewardId == 0 ? StatusCode.REWARD_IS_NOT_AVAILABLE : StatusCode.SUCCESS, new JObject
        {
            ["rewardIdToOpen"] = rewardId,
            ["day"] = luck.today,
            ["nextTimeToRequest"] = rewardId == 0 ? luck.secondsToTomorrow : SECONDS_TO_REMIND,
            ["claimed"] = luck.isClaimedToday,
        });
    }
}
