namespace Velmora.Game.Events.Kitty.Flows;

/// <summary>Whether the gift of a platform below the top is due.</summary>
public sealed class KittyRiseRewardCollectionFlowCondition : KittyRiseFlowCondition
{
    public override bool isActive() => isUnlocked && data.hasReward() && !data.isCompleted;
}
