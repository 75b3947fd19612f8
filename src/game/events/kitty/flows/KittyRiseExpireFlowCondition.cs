namespace Velmora.Game.Events.Kitty.Flows;

/// <summary>Whether the time is up below the top, and the player has not seen it or has yet to get a gift.</summary>
public sealed class KittyRiseExpireFlowCondition : KittyRiseFlowCondition
{
    public override bool isActive() => isUnlocked && data.isJoined() && !data.isCompleted
        && _expirationMonitor.isExpired() && (data.hasReward() || !isEndSeen);
}
