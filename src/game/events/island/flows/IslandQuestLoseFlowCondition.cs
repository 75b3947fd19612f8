namespace Velmora.Game.Events.Island.Flows;

/// <summary>Whether the player has dropped out.</summary>
public sealed class IslandQuestLoseFlowCondition : IslandQuestFlowCondition
{
    public override bool isActive() => status.available && isOpen && data.isPlayerLost();
}
