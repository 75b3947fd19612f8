namespace Velmora.Game.Events.Kitty.Flows;

/// <summary>Whether the time of the player's climb is up.</summary>
public sealed class KittyRiseExpireFlowCondition : KittyRiseFlowCondition
{
    public override bool isActive() => isUnlocked && status.joined && _expirationMonitor.isExpired() && !isEndSeen;
}
