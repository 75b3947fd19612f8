namespace Velmora.Game.Events.Kitty.Flows;

/// <summary>Whether the gift of a platform below the top is due. The end of a climb brings its last ones by itself.</summary>
public sealed class KittyRiseRewardCollectionFlowCondition : KittyRiseFlowCondition
{
    public override bool isActive() => isUnlocked && data.hasReward() && !data.isCompleted && !_expirationMonitor.isExpired();
}
