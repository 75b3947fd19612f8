using Newtonsoft.Json.Linq;
using Velmora.Game.Core.Json;

namespace Velmora.Server.Events;

/// <summary>One event's page of the calendar. All reports of a round read the same one, on any thread.</summary>
public sealed class EventPlan
{
    /// <summary>How many compete in one heat, players and neighbours together; 0 for an event without heats.</summary>
    public int heatSize { get; init; }

    /// <summary>How many places of a heat win something. The neighbour on the last of them plays at about the player's pace.</summary>
    public int prizePlaces { get; init; } = 1;

    /// <summary>How long after its beginning a heat still takes players in.</summary>
    public int heatOpenMinutes { get; init; }

    /// <summary>Multiplies the pace of the neighbours.</summary>
    public double difficulty { get; init; } = 1;

    /// <summary>The event's own goals and rewards.</summary>
    public JObject rules { get; init; } = [];

    private object? _own;

    /// <summary>The event's own goals and rewards as a record of its rules, which has nothing to be changed either.</summary>
    public T read<T>() => _own is T known ? known : (T)(_own = JsonMapper.read<T>(rules)!);
}
