using Velmora.Game.Account.Progress;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;

namespace Velmora.Game.Events.Framework.Selection;

/// <summary>Invites the player to an event that has just opened, beside those that they have picked. It asks once.</summary>
public sealed class NewEventFlow(NewEventFlowCondition condition) : AsyncEventFlow
{
    [InjectFromServiceLocator] private readonly IEventActivator _activator = null!;
    [InjectFromServiceLocator] private readonly IPlayerPersistenceManager _progress = null!;

    protected override Task run()
    {
        if (condition.find() is not { eventType: var type })
            return Task.CompletedTask;
        _progress.player.eventsData.invitations.Add(type);
        _progress.saveSoon();
        return _activator.activateEventsAsync([type]);
    }
}
