using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Economy.Payments;

/// <summary>A command that says again, field for field, what the save has kept of another.</summary>
public sealed class KeptCommand : BaseServerCommand
{
    [JsonExtensionData] public readonly Dictionary<string, JToken> fields = [];

    public KeptCommand(PendingClaim claim) : base(claim.command) => JsonConvert.PopulateObject(claim.request, this);
}
