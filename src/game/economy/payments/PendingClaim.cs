using Newtonsoft.Json;
using Velmora.Game.Core.Json;

namespace Velmora.Game.Economy.Payments;

/// <summary>A claim or a report as the save keeps it until the server has answered.</summary>
[KeepsUnknown]
public sealed class PendingClaim
{
    /// <summary>How the note of a report begins, which claims nothing.</summary>
    public const string REPORT = "report/";

    public string note = "";
    public string command = "";

    /// <summary>The command's fields as JSON, its key among them.</summary>
    public string request = "{}";

    /// <summary>When that happened of which a report tells, by <see cref="Core.Time.PlayerTime"/>.</summary>
    public int at;

    /// <summary>Who has to answer, as <see cref="Account.Progress.ProgressOrigin"/> names them. Empty until that is known.</summary>
    public string serverId = "";

    /// <summary>Whether it costs something, which only the purse pays that it was made from.</summary>
    public bool hasPrice;

    /// <summary>What the player was shown.</summary>
    public List<Prize> prizes = [];

    [JsonIgnore] public bool isReport => note.StartsWith(REPORT, StringComparison.Ordinal);
}
