using Velmora.Game.Core.Json;
using Velmora.Game.Events;

namespace Velmora.Game.Account.Progress;

/// <summary>Which live events the player was last shown.</summary>
[KeepsUnknown]
public sealed class EventPersistenceData : IEquatable<EventPersistenceData>
{
    [OmitNull] public List<GameEventType> events = [];
    public int seed = -1;

    /// <summary>The events to which the player was invited as soon as they had opened.</summary>
    [OmitNull] public List<GameEventType> invitations = [];

    public int getLastSeed() => seed;

    public void update(int newSeed, IEnumerable<GameEventType> first4events)
    {
        seed = newSeed;
        events = [.. first4events];
    }

    /// <summary>Whether all of these were shown, in whatever order.</summary>
    public bool areTheSameEventsShown(IEnumerable<GameEventType> first4events) => first4events.All(events.Contains);

    public bool Equals(EventPersistenceData? other) =>
        other != null && seed == other.seed && events.SequenceEqual(other.events) && invitations.SequenceEqual(other.invitations);
}
