using Velmora.Game.Account.Progress;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework.Status;

namespace Velmora.Game.Events.Framework.Selection;

/// <summary>Whether an event has opened while the player is busy with others, and they have not been invited to it.</summary>
public sealed class NewEventFlowCondition : IEventFlowCondition
{
    [InjectFromServiceLocator] private readonly IReadyToActivateEventProvider _provider = null!;
    [InjectFromServiceLocator] private readonly IPlayerPersistenceManager _progress = null!;

    public bool isActive() => find() != null;

    /// <summary>The first of them.</summary>
    public EventData? find() => _provider.getEvents().FirstOrDefault(one =>
        one is { available: true, activated: false, justOpened: true } && !_progress.player.eventsData.invitations.Contains(one.eventType));
}
