using Velmora.Game.Events.Seahorse.Data;

namespace Velmora.Game.Events.Seahorse.Flows;

/// <summary>Whether all prizes have gone to others.</summary>
public sealed class SeahorseRaceAllPrizesWonFlowCondition : SeahorseRaceCondition
{
    public override bool isActive() => data.available && !data.isEventExpired() && prizesWonByOthers == SeahorseData.PRIZES_COUNT;
}
