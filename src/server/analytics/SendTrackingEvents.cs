using Newtonsoft.Json.Linq;
using StatusCode = Velmora.Game.Net.Transport.ClientServerAPICodes.StatusCode;

namespace Velmora.Server.Analytics;

/// <summary>Takes a pack of a player's events.</summary>
public class SendTrackingEvents : ServerCommand
{
    /// <summary>A report to the support comes with all that the game has logged.</summary>
    public override int longestRequest => 1 << 20;

    public override CommandReply execute(CommandRequest request)
    {
        if (request.data["events"] is not JArray events)
            return new CommandReply(StatusCode.INVALID_DATA);
        var store = new EventStore(request.database);
        store.add(request.deviceId, events, request.now);
        return CommandReply.success(new JObject { ["unknownDevice"] = !store.knowsDevice(request.deviceId) });
    }
}
