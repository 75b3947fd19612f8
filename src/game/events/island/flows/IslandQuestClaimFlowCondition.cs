namespace Velmora.Game.Events.Island.Flows;

/// <summary>Whether the quest is decided for the player.</summary>
public sealed class IslandQuestClaimFlowCondition : IslandQuestFlowCondition
{
    public override bool isActive() => isOpen && (data.isPlayerWin() || data.isPlayerLost());
}
