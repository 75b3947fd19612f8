namespace Velmora.Game.Events.Kitty.Flows;

/// <summary>Whether the cat is at the top, and the player has not seen it. The last gift waits for them also when the time is up.</summary>
public sealed class KittyRiseCompleteFlowCondition : KittyRiseFlowCondition
{
    public override bool isActive() =>
        isUnlocked && data.isCompleted && (data.hasReward() || !_expirationMonitor.isExpired() && !isEndSeen && !data.completed);
}
