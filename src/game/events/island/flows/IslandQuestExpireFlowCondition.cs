namespace Velmora.Game.Events.Island.Flows;

/// <summary>Whether the time is up for a player who has not reached the island.</summary>
public sealed class IslandQuestExpireFlowCondition : IslandQuestFlowCondition
{
    public override bool isActive() => status is { available: true, joined: true } && isOpen && data.isExpired() && !data.isPlayerWin();
}
