using Velmora.Game.Core.Json;

namespace Velmora.Game.Economy.Payments;

/// <summary>A claim as the save keeps it until the server has answered.</summary>
[KeepsUnknown]
public sealed class PendingClaim
{
    public string note = "";
    public string command = "";

    /// <summary>The command's fields as JSON, its key among them.</summary>
    public string request = "{}";

    /// <summary>What the player was shown.</summary>
    public List<Prize> prizes = [];
}
