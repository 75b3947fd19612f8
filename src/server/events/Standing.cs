using Newtonsoft.Json.Linq;
using Velmora.Server.Neighbours;

namespace Velmora.Server.Events;

/// <summary>How one member of a heat stands.</summary>
/// <param name="scoredAt">When the score was reached, in Unix seconds.</param>
/// <param name="state">What the rules keep for a player; empty for a neighbour.</param>
/// <param name="seed">Of a neighbour in this heat, for whatever else the rules let chance decide.</param>
public sealed record Standing(Person person, bool isMe, int score, int scoredAt, JObject state, long seed)
{
    /// <summary>A row of a leaderboard.</summary>
    public JObject toJson()
    {
        var row = person.toJson();
        row["score"] = score;
        return row;
    }
}
