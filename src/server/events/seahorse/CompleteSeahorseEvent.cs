using Newtonsoft.Json.Linq;
using static Velmora.Game.Net.Transport.ClientServerAPICodes;

namespace Velmora.Server.Events.Seahorse;

/// <summary>Ends a race that is over for the player, and names the prize that goes with it, or 0.</summary>
public sealed class CompleteSeahorseEvent : EventCommand<SeahorseRules>
{
    protected override CommandReply execute(CommandRequest request, Entry entry)
    {
        if (entry.isClosed || !rules.isFinished(entry))
            return new CommandReply(StatusCode.REWARD_IS_NOT_AVAILABLE);
        var reply = CommandReply.success(new JObject { ["id"] = entry.heat!.id, ["rewardId"] = entry.rewardId });
        rules.complete(entry);
        return reply;
    }
}
