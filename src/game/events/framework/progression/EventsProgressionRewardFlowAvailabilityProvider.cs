using Velmora.Game.Core.Registry;

namespace Velmora.Game.Events.Framework.Progression;

/// <inheritdoc/>
public sealed class EventsProgressionRewardFlowAvailabilityProvider(IServiceLocator serviceLocator) : IEventsProgressionRewardFlowAvailabilityProvider
{
    private static GameEventType[] order =>
    [
        GameEventType.BirdieBounty, GameEventType.KittyRise, GameEventType.StarsEventForBegginers, GameEventType.StarsEvent, GameEventType.ClubQuest,
        GameEventType.DesignersCup, GameEventType.Seahorse, GameEventType.StarRush,
    ];

    public bool hasActiveRewardFlow() => getActiveRewardFlow() != 0;

    public GameEventType getActiveRewardFlow() => Array.Find(order, type => serviceLocator.getService<LiveEvents>().find(type) is { hasRewardWaiting: true });
}
