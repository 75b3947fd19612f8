using Velmora.Game.Core.Registry;

namespace Velmora.Game.Events.Framework.Progression;

/// <inheritdoc/>
public sealed class EventsProgressionRewardFlowAvailabilityProvider(IServiceLocator serviceLocator)
    : IEventsProgressionRewardFlowAvailabilityProvider
{
    public bool hasActiveRewardFlow() => getActiveRewardFlow() != 0;

    public GameEventType getActiveRewardFlow() =>
        serviceLocator.getService<LiveEvents>().inOrderOf(static places => places.gift)
            .FirstOrDefault(static one => one.hasRewardWaiting)?.type ?? default;
}
