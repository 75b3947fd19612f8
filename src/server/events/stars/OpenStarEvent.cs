using Newtonsoft.Json.Linq;

namespace Velmora.Server.Events.Stars;

/// <summary>The player has looked at the stars, and has every box that was named to the game.</summary>
public sealed class OpenStarEvent : StarsCommand
{
    protected override CommandReply execute(CommandRequest request, Entry entry)
    {
        if (entry.isJoined)
            rules.noteDelivery(entry);
        return CommandReply.success(new JObject());
    }
}
