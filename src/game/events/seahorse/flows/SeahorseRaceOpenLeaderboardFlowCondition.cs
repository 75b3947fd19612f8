using Velmora.Game.Events.Seahorse.Data;

namespace Velmora.Game.Events.Seahorse.Flows;

/// <summary>Whether the player is in a race that still runs.</summary>
public sealed class SeahorseRaceOpenLeaderboardFlowCondition : SeahorseRaceCondition
{
    public override bool isActive() =>
        entry.joined && !data.isEventExpired() && prizesWonByOthers < SeahorseData.PRIZES_COUNT && !data.claimed;
}
