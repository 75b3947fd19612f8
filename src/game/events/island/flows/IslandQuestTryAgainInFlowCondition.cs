namespace Velmora.Game.Events.Island.Flows;

/// <summary>Whether the player waits for the next quest.</summary>
public sealed class IslandQuestTryAgainInFlowCondition : IslandQuestFlowCondition
{
    public override bool isActive() => data is { timeToNextEvent: >= 1, complete: true };
}
