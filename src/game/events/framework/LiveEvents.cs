using Velmora.Game.Account.Levels;
using Velmora.Game.App.Contexts;
using Velmora.Game.Events.Framework.Status;

namespace Velmora.Game.Events.Framework;

/// <summary>The live events that this game has. Whoever goes through all of them asks here, never their enumeration.</summary>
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

    /// <summary>What each event is, whether anybody plays or not, in the order of their numbers.</summary>
    public static IReadOnlyList<EventProfile> profiles { get; } = [.. typeof(EventProfile).Assembly.GetTypes()
        .Where(static type => type.IsSubclassOf(typeof(EventProfile)) && !type.IsAbstract)
        .Select(static type => (EventProfile)Activator.CreateInstance(type)!)
        .OrderBy(static one => one.type)];

    /// <summary>In the order of their numbers.</summary>
    public IEnumerable<LiveEvent> all => _events.Values;

    public IEnumerable<LiveEvent> unlocked => all.Where(one => _features.isGameEventUnlocked(one.type) && one.isWithinReach);

    /// <summary>Null for a number that stands for no event.</summary>
    public static EventProfile? findProfile(GameEventType type) => profiles.FirstOrDefault(one => one.type == type);

    public LiveEvent? find(GameEventType type) => _events.GetValueOrDefault(type);

    /// <summary>Those that have a place in something, in its order.</summary>
    public IEnumerable<LiveEvent> inOrderOf(Func<EventPlaces, int?> getPlace) =>
        all.Where(one => getPlace(one.profile.places) != null).OrderBy(one => getPlace(one.profile.places));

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
