/*
 * Ties the held race state to what can change it. Replies are stored and passed on through
 * onUpdated, a locked feature empties the state, and expiry or completion starts a refresh. A
 * refresh leads back to update through the requester's onDataReceived.
 */
using Velmora.Game.App.Contexts;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Framework.Status;

namespace Velmora.Game.Events.Seahorse.Data;

/// <inheritdoc/>
public sealed class SeahorseDataUpdater : ISeahorseDataUpdater
{
    [InjectFromServiceLocator] private readonly IEventsStatusRequester _eventsStatusRequester = null!;
    [InjectFromServiceLocator] private readonly IFeatureStatusProvider _featureStatusProvider = null!;
    [InjectFromServiceLocator] private readonly ISeahorseDataRequester _requester = null!;
    [InjectFromServiceLocator] private readonly ISeahorseDataSetter _dataSetter = null!;
    [InjectFromServiceLocator] private readonly ISeahorseExpirationMonitor _expirationMonitor = null!;
    [InjectFromServiceLocator] private readonly ICompleteSeahorseEventSender _completionSender = null!;
    [InjectFromServiceLocator] private readonly IEventsDataHolder _eventsDataHolder = null!;

    public event Action<SeahorseData>? onUpdated;

    public Task refreshing { get; private set; } = Task.CompletedTask;

    public async Task refreshAsync()
    {
        // Comes first because the check below decides by the events status whether the race is
        // asked for at all.
        await _eventsStatusRequester.requestAsync();

        // A race that is not the player's has nothing to tell.
        if (_eventsDataHolder.getEventData(GameEventType.Seahorse) is { available: true, activated: true, completed: false })
            await _requester.requestAsync(GetSeahorseEventCommand.ActionType.Status);
    }

    /// <summary>
    /// Subscribes only once the injected fields are filled; until then they are null.
    /// </summary>
    [OnFieldsInjected]
    private void onInitialized()
    {
        _requester.onDataReceived += update;
        _featureStatusProvider.addListener(GameFeatures.SEAHORSE, onUnlockChanged);
        _expirationMonitor.onExpired += refresh;
        _completionSender.onCompleteEventSuccess += onCompleted;
    }

    private void update(SeahorseData data)
    {
        // Stored before the event is raised, so that listeners who read the holder see the same
        // state.
        _dataSetter.setData(data);
        onUpdated?.Invoke(data);
    }

    private void onUnlockChanged(bool isUnlocked)
    {
        // Unlocking fetches nothing here; only locking has an effect.
        if (!isUnlocked)
            _dataSetter.setData(SeahorseData.Empty);
    }

    /// <summary>The end of a race that is no longer held can't be shown a second time.</summary>
    private void onCompleted()
    {
        _dataSetter.setData(SeahorseData.Empty);
        refresh();
    }

    /// <summary>
    /// The task is kept before it is let go, so that a flow can wait for it after a completion. A
    /// refreshAsync called directly by others does not show up in refreshing.
    /// </summary>
    private void refresh() => (refreshing = refreshAsync()).forget();
}
