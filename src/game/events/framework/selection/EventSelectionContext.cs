using System.Numerics;
using Velmora.Game.Account.Progress;
using Velmora.Game.Core.Registry;
using Velmora.Game.Core.Time;
using Velmora.Game.Core.Timers;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework.Status;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Events.Framework.Selection;

/// <summary>Offers events for the player to pick two, or counts down to the next offer.</summary>
public sealed class EventSelectionContext : DataContext
{
    public const string NAME = "eventSelection";
    public const int MAX_AMOUNT_TO_SELECT = 2;
    public const int MAX_EVENTS_TO_DISPLAY = 4;
    public const string TIMER_TO_NEXT_EVENT = "TimeToNextEvent";

    private const float WIDTH_OF_AN_OFFER = 300;
    private const float WIDTH_AROUND_OFFERS = 180;
    private const float SMALLEST_WIDTH = 900;
    private const float HEIGHT = 800;

    private readonly List<EventSelectionItemContext> _selected = [];

    [InjectFromServiceLocator] private readonly IReadyToActivateEventProvider _provider = null!;
    [InjectFromServiceLocator] private readonly IEventActivator _activator = null!;
    [InjectFromServiceLocator] private readonly IEventsStatusRequester _statusRequester = null!;
    [InjectFromServiceLocator] private readonly ITimerManager _timerManager = null!;
    [InjectFromServiceLocator] private readonly IPlayerPersistenceManager _playerPersistenceManager = null!;

    private List<EventSelectionItemContext> _offered = [];

    /// <summary>Whether the player can pick or has to wait; false while an event runs.</summary>
    public bool selectionMode { get => getValue<bool>(); private set => setValue(value); }

    /// <summary>Whether the player waits for the next editions.</summary>
    public bool availableInState { get => getValue<bool>(); private set => setValue(value); }

    /// <summary>Whether the room shows the way in: there are two events to pick, or a countdown.</summary>
    public bool isWayInShown { get => getValue<bool>(); private set => setValue(value); }

    public string timeToNextEvent { get => getValue<string>()!; private set => setValue(value); }

    /// <summary>The panel is as wide as its offers need.</summary>
    public Vector2 panelSize { get => getValue<Vector2>(); private set => setValue(value); }

    /// <summary>Whether exactly two are picked.</summary>
    public bool isSelectionAvailable { get => getValue<bool>(); private set => setValue(value); }

    public GameEventType eventInfoType { get => getValue<GameEventType>(); private set => setValue(value); }

    /// <summary>A third pick takes the place of the first.</summary>
    public void select(EventSelectionItemContext item)
    {
        _selected.Remove(item);
        _selected.Add(item);
        if (_selected is [var oldest, _, _])
        {
            _selected.Remove(oldest);
            oldest.selected = false;
        }
        countPicks();
    }

    public void deselect(EventSelectionItemContext item)
    {
        _selected.Remove(item);
        countPicks();
    }

    public void showInfo(EventSelectionItemContext item)
    {
        Log.info($"Item {item.eventType} clicked. {item.selected}");
        eventInfoType = item.eventType;
        item.infoPanel = !item.infoPanel;
    }

    private static void log(string what, List<GameEventType> types, string separator = ",") =>
        Log.info($"{what}: {types.Count} {string.Join(separator, types)}");

    [OnFieldsInjected]
    private void onInitialized()
    {
        timeToNextEvent = "";
        this["showEventSelection"] = (Action)showEventSelection;
        this["activateEvents"] = (Action)activateEvents;
        _provider.onEventsStatusChanged += onEventsStatusChanged;
        onEventsStatusChanged();
    }

    private void onEventsStatusChanged()
    {
        var ready = _provider.getEventsAvailableToActivate().ToList();
        var accomplished = _provider.getAccomplishedActiveEvents().ToList();
        var activated = _provider.getActivatedEvents().ToList();
        var ongoing = _provider.getEvents().Where(static one => one is { available: true, activated: true, completed: false })
            .Select(static one => one.eventType).ToList();
        var waits = _provider.getNextAvailableEvents().Select(static next => next.timeToNextEvent).ToList();
        offer(EventOrder.shuffle(ready, World.current.clock.localNow.DayOfYear, _playerPersistenceManager.player.eventsData));
        Log.info($"Number of available events to activate: {ready.Count}");
        log("Number of accomplished events", accomplished);
        log("Number of ongoing activated events", ongoing);
        log("Activated events", activated, ", ");

        availableInState = accomplished.Count > 0 && ongoing.Count == 0 && waits.Count > 0;
        selectionMode = availableInState || activated.Count == 0 && accomplished.Count == 0;
        isWayInShown = availableInState || selectionMode && ready.Count >= MAX_AMOUNT_TO_SELECT;
        if (availableInState)
            countDown(waits.Min());
        else
            _timerManager.tryRemoveTimer(TIMER_TO_NEXT_EVENT);
        // The player has picked in another window, or the round is over.
        if (!isWayInShown)
            EventStage.popups.hideIfOpen<EventSelectionPopup>();
    }

    private void offer(List<GameEventType> currentOrders)
    {
        var types = currentOrders.Take(MAX_EVENTS_TO_DISPLAY).ToList();
        // The player may be choosing when the status comes: what is still on offer keeps its place and its tick.
        if (EventStage.popups.getPopup<EventSelectionPopup>(false) is { IsActiveOnScene: true }
            && types.ToHashSet().SetEquals(_offered.Select(static item => item.eventType)))
            return;
        _offered = [.. types.Select(type => new EventSelectionItemContext(type, this))];
        registerContext("events", new DataListContext(_offered));
        panelSize = new Vector2(Math.Max(SMALLEST_WIDTH, WIDTH_AROUND_OFFERS + _offered.Count * WIDTH_OF_AN_OFFER), HEIGHT);
        clearPicks();
    }

    private void countDown(int seconds)
    {
        var timer = _timerManager.scheduleTimer(TIMER_TO_NEXT_EVENT, seconds);
        timer.onTick += left => timeToNextEvent = TimeUtils.formatDDHH_HHMMSS(left);
        timer.onExpire += () => _statusRequester.requestAsync().forget();
        timer.onTick(seconds);
    }

    private void showEventSelection()
    {
        EventStage.popups.showPopup<EventSelectionPopup>();
        clearPicks();
        // The offer may be hours old.
        _statusRequester.requestAsync().forget();
    }

    private void activateEvents()
    {
        var types = _offered.Where(static item => item.selected).Select(static item => item.eventType).ToList();
        Log.info("Selected events: " + string.Join(',', types));
        EventStage.popups.hidePopup<EventSelectionPopup>();
        _activator.activateEventsAsync(types).forget();
    }

    private void clearPicks()
    {
        _offered.ForEach(static item => item.selected = false);
        _selected.Clear();
        countPicks();
    }

    private void countPicks() => isSelectionAvailable = _offered.Count(static item => item.selected) == MAX_AMOUNT_TO_SELECT;
}
