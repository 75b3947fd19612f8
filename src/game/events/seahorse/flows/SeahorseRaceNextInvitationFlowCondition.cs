using Velmora.Game.Account.Progress;
using Velmora.Game.Core.Registry;

namespace Velmora.Game.Events.Seahorse.Flows;

/// <summary>Whether the player is invited to another race: not again after they have declined it. The icon still leads there.</summary>
public sealed class SeahorseRaceNextInvitationFlowCondition : SeahorseRaceCondition
{
    [InjectFromServiceLocator] private readonly IPlayerPersistenceManager _progress = null!;

    public override bool isActive() => entry is { joined: false, available: true, activated: true, completed: false }
        && _progress.player.seahorseData.declinedEvent != entry.id;
}
