namespace Velmora.Game.Events.Island.Flows;

/// <summary>Whether the player can set out.</summary>
public sealed class IslandQuestJoinFlowCondition : IslandQuestFlowCondition
{
    public override bool isActive() => status is { joined: false, available: true, completed: false } && data.timeToNextEvent == 0;
}
