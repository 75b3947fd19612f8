using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Framework.Status;
using Velmora.Game.Events.Stars.Data;

namespace Velmora.Game.Events.Stars.Flows;

/// <summary>Whether the time is up for a player who takes part and has not been told.</summary>
public sealed class StarsEventTimesUpFlowCondition : StarsEventCondition
{
    [InjectFromServiceLocator] private readonly IEventsDataHolder _eventsDataHolder = null!;

    public override bool isActive() => data.isEventExpired(saved) && _eventsDataHolder.findJoinedStars() != null;
}
