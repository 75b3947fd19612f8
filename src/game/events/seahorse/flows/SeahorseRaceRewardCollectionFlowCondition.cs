namespace Velmora.Game.Events.Seahorse.Flows;

/// <summary>Whether the player has won a prize and not collected it.</summary>
public sealed class SeahorseRaceRewardCollectionFlowCondition : SeahorseRaceCondition
{
    public override bool isActive() => entry.joined && data.hasReward() && !data.claimed;
}
