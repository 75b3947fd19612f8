using Velmora.Game.Events.Flows;

namespace Velmora.Game.Events.Kitty.Flows;

/// <summary>Whether something is about to be shown of a climb that has not been explained.</summary>
public sealed class KittyRiseMilestoneIntroFlowCondition(
    KittyRiseRewardCollectionFlowCondition reward,
    KittyRiseCompleteFlowCondition complete,
    KittyRisePenaltyFlowCondition penalty,
    KittyRiseIntroFlowCondition intro) : IEventFlowCondition
{
    public bool isActive() => intro.isActive() && (reward.isActive() || complete.isActive() || penalty.isActive());
}
