using Newtonsoft.Json.Linq;
using Velmora.Game.Net.Transport;

namespace Velmora.Server;

/// <summary>Sends players away while the server is being worked on.</summary>
public sealed class MaintenanceWatch : ServerWatch
{
    public override void look(CommandRequest request)
    {
        if (request.server.options.maintenanceMessage is not { Length: > 0 } message || request.isTester)
            return;
        var data = new JObject { ["isActive"] = true, ["message"] = message };
        request.server.push(MaintenanceStatusChanged.name, new JObject { ["data"] = data }, request.deviceId);
    }
}
