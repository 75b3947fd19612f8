using Newtonsoft.Json.Linq;

namespace Velmora.Server.Offers;

/// <summary>Says that there is no offer of the week.</summary>
public sealed class GetWeeklyOffer : ServerCommand
{
    public override CommandReply execute(CommandRequest request) =>
        CommandReply.success(new JObject { ["available"] = false, ["expirationTime"] = 0 });
}
