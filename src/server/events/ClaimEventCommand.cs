using Newtonsoft.Json.Linq;
using StatusCode = Velmora.Game.Net.Transport.ClientServerAPICodes.StatusCode;

namespace Velmora.Server.Events;

/// <summary>Closes an entry that is over, and answers with the edition and with the reward that it hands over, or 0.</summary>
public abstract class ClaimEventCommand<TRules> : EventCommand<TRules> where TRules : EventRules
{
    protected override CommandReply execute(CommandRequest request, Entry entry)
    {
        if (entry is not { isJoined: true, isOver: true, isClosed: false })
            return new CommandReply(StatusCode.REWARD_IS_NOT_AVAILABLE);
        entry.close();
        return CommandReply.success(new JObject { ["id"] = entry.editionId, ["rewardId"] = entry.rewardId });
    }
}
