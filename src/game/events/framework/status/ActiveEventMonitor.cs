using Velmora.Game.Account.Levels;
using Velmora.Game.App.Contexts;
using Velmora.Game.Core.Registry;

namespace Velmora.Game.Events.Framework.Status;

/// <inheritdoc/>
public sealed class ActiveEventMonitor : IActiveEventMonitor
{
    [InjectFromServiceLocator] private readonly IEventsDataHolder _eventsDataHolder = null!;
    [InjectFromServiceLocator] private readonly IFeatureStatusProvider _featureStatusProvider = null!;

    public List<GameEventType> getActiveEvents() =>
        [.. LiveEvents.profiles.Select(static one => one.type)
            .Where(type => _featureStatusProvider.isGameEventUnlocked(type) && _eventsDataHolder.getEventData(type).available)];
}
