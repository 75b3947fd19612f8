using Velmora.Game.App.Contexts;
using Velmora.Game.Events.Framework.Status;

namespace Velmora.Game.Events.Framework;

/// <summary>The live events that this game has.</summary>
public sealed class LiveEvents
{
    private readonly SortedList<GameEventType, LiveEvent> _events = [];
    private readonly IFeatureStatusProvider _features;

    public LiveEvents(IEventsDataHolder status, IFeatureStatusProvider features)
    {
        _features = features;
        status.onDataChanged += () => onChanged?.Invoke();
    }

    /// <summary>The events status or the data of an event has changed, or an event's time is up.</summary>
    public event Action? onChanged;

    /// <summary>The data of that event has changed.</summary>
    public event Action<GameEventType>? onDataChanged;

    /// <summary>An event's time is up.</summary>
    public event Action? onExpired;

    /// <summary>In the order of their numbers.</summary>
    public IEnumerable<LiveEvent> all => _events.Values;

    public IEnumerable<LiveEvent> unlocked => all.Where(one => _features.isGameEventUnlocked(one.type) && one.isWithinReach);

    public LiveEvent? find(GameEventType type) => _events.GetValueOrDefault(type);

    public void add(LiveEvent liveEvent)
    {
        _events.Add(liveEvent.type, liveEvent);
        liveEvent.watchData(() =>
        {
            onDataChanged?.Invoke(liveEvent.type);
            onChanged?.Invoke();
        });
        liveEvent.expirationMonitor.onExpired += () =>
        {
            onExpired?.Invoke();
            onChanged?.Invoke();
        };
        onChanged?.Invoke();
    }
}
