using Newtonsoft.Json.Linq;

namespace Velmora.Server.Neighbours;

/// <summary>A player or a neighbour, as the one who asks may see them.</summary>
/// <param name="id">The asker's own device id, or else a public id.</param>
public sealed record Person(string id, string name, int avatarId, bool isNeighbour)
{
    /// <summary>The members that every list of people has. A sign-in id lets its holder in, so it is never given.</summary>
    public JObject toJson() => new() { ["name"] = name, ["deviceId"] = id, ["fbId"] = "", ["avatarId"] = avatarId };
}
