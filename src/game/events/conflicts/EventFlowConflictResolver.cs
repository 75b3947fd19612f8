namespace Velmora.Game.Events.Conflicts;

/// <inheritdoc/>
public sealed class EventFlowConflictResolver : IEventFlowConflictResolver
{
    private readonly HashSet<EventFlowTypes> _activeFlows = [];
    private readonly OrderedDictionary<EventFlowTypes, Action> _delayedFlows = [];

    private readonly Dictionary<EventFlowTypes, EventFlow> _eventFlows = new()
    {
        [EventFlowTypes.EarlyBirdEventStart] = new EarlyBirdEventStartFlow(),
        [EventFlowTypes.SpecialOffers] = new SpecialOffersFlow(),
        [EventFlowTypes.FacebookLogin] = new FacebookLoginFlow(),
        [EventFlowTypes.ClubQuestStart] = new ClubQuestStartFlow(),
        [EventFlowTypes.ClubQuestLeaderboard] = new ClubQuestLeaderboardFlow(),
        [EventFlowTypes.RoomCompleteFlow] = new RoomCompleteFlow(),
        [EventFlowTypes.RateUs] = new RateUsFlow(),
        [EventFlowTypes.Settings] = new SettingsFlow(),
    };

    public EventFlowConflictResolver()
    {
        foreach (var flow in _eventFlows.Values)
            flow.ensureEventCompleted = ensureEventCompleted;
    }

    public void enqueueFlow(EventFlowTypes eventFlowType, Action readyToStart)
    {
        _activeFlows.Remove(eventFlowType);
        if (isBlocked(eventFlowType))
            _delayedFlows.TryAdd(eventFlowType, readyToStart);
        else
            start(eventFlowType, readyToStart);
    }

    /// <summary>Also starts the first of the delayed sequences that is free now.</summary>
    public void flowEnded(EventFlowTypes eventFlowType)
    {
        if (_activeFlows.Remove(eventFlowType))
            _eventFlows[eventFlowType].execute();
        if (_delayedFlows.FirstOrDefault(delayed => !isBlocked(delayed.Key)) is not (var free, { } readyToStart))
            return;
        _delayedFlows.Remove(free);
        start(free, readyToStart);
    }

    public bool isActiveFlow(EventFlowTypes flowType) => _activeFlows.Contains(flowType);

    private bool isBlocked(EventFlowTypes type) => _eventFlows[type].hasFlowsToWait(_activeFlows);

    private void start(EventFlowTypes type, Action readyToStart)
    {
        _activeFlows.Add(type);
        _eventFlows[type].enqueueFlow(readyToStart);
    }

    private void ensureEventCompleted(EventFlowTypes eventFlowType, Action complete)
    {
        if (isActiveFlow(eventFlowType))
            _eventFlows[eventFlowType].addListener(complete);
        else
            complete();
    }
}
