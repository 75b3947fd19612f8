/*
 * Presents one variant of the stars event to the shared live-event framework. Both variants read
 * the same kind of holder, whose reply belongs to one of them at a time, so isInPlay and
 * hasRewardWaiting first compare the reply's type with their own. The event status decides when
 * data is fetched: a joined, uncompleted event whose id differs from the held one leads to
 * refreshAsync.
 */
using Velmora.Game.Account.Progress;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Framework;
using Velmora.Game.Events.Framework.Status;
using Velmora.Game.Events.Framework.Testers;
using Velmora.Game.Events.Framework.Timers;
using Velmora.Game.Events.Stars.Data;
using Velmora.Game.Events.Stars.Screens;

namespace Velmora.Game.Events.Stars;

/// <summary>One variant of the stars event among the live events. The two share all else.</summary>
public sealed class StarsLiveEvent(StarsEventType variant, StarsEventContext context) : LiveEvent
{
    [InjectFromServiceLocator] private readonly IStarsEventDataHolder _dataHolder = null!;
    [InjectFromServiceLocator] private readonly IStarsEventDataRequester _requester = null!;
    [InjectFromServiceLocator] private readonly IStarsEventExpirationMonitor _monitor = null!;
    [InjectFromServiceLocator] private readonly IEventsDataHolder _eventsDataHolder = null!;
    [InjectFromServiceLocator] private readonly IEventsStatusRequester _eventsStatusRequester = null!;
    [InjectFromServiceLocator] private readonly IStarsEventReseter _reseter = null!;
    [InjectFromServiceLocator] private readonly IStarsEventController _controller = null!;

    private Task _refresh = Task.CompletedTask;

    public override GameEventType type => variant.asGameEventType();

    public override bool isInPlay => data.Type == variant && data.isEventActive() && !data.isEventExpired() && wantsRefresh(status);

    public override bool hasRewardWaiting => data.Type == variant && data.hasPlayerJustRecievedReward();

    public override bool isNextWinMilestone => isInPlay && data.isNextStarMilestone();

    public override IEventExpirationMonitor expirationMonitor => _monitor;

    private StarsEventData data => _dataHolder.getData();

    private EventData status => _eventsDataHolder.getEventData(type);

    public override void watchData(Action onChanged) => _dataHolder.onDataChanged += _ => onChanged();

    public override bool wantsRefresh(EventData status) => status is { joined: true, completed: false };

    public override Task refreshAsync()
    {
        context.joinToEvent();
        // While a request is running, further callers get its task, so two quick refreshes send
        // one request. IsCompleted is also true of a failed task, so a failure does not block the
        // next try.
        return _refresh.IsCompleted ? _refresh = _requester.requestAsync(GetStarsEventCommand.ActionType.Login) : _refresh;
    }

    /// <summary>Begins both variants again.</summary>
    public override async Task resetAsync()
    {
        // The controller reads its score from the held data, so it is told only after the reset
        // has asked for fresh data.
        await _reseter.resetAsync();
        _controller.onStarsEventCleared();
        await _eventsStatusRequester.requestAsync();
    }

    public override BaseEventDebugContext createTesterScreen() => new StarsEventDebugContext();

    /// <summary>Nobody picks the stars: the status is the first to tell that they have begun.</summary>
    [OnFieldsInjected]
    private void onInitialized() => _eventsDataHolder.onDataChanged += () =>
    {
        // Before the first reply the held id is 0, so a joined status with id 12 starts a fetch;
        // once 12 is held, further status changes do not.
        if (wantsRefresh(status) && status.id != data.getEventId())
            refreshAsync().forget();
    };
}
