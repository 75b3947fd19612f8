using Newtonsoft.Json.Linq;
using Velmora.Game.Events;

namespace Velmora.Server.Events;

/// <summary>Makes events the player's picks, and says which of them can be played: an offer may be over before they choose.</summary>
public sealed class PickEvents : ServerCommand
{
    public override CommandReply execute(CommandRequest request)
    {
        var player = new PlayerEvents(request);
        var picked = new JArray();
        foreach (var type in (request.data["events"] as JArray ?? []).Where(static one => one.Type == JTokenType.Integer)
            .Select(static one => (long)one).Take(PlayerEvents.PICKS))
        {
            if (player.find((GameEventType)type) is not { rules.kind: EventKind.Picked, isOver: false } entry)
                continue;
            if (!entry.rules.isPickedByJoining)
                entry.activate();
            picked.Add(type);
        }
        player.save();
        return CommandReply.success(new JObject { ["events"] = picked });
    }
}
