using Velmora.Game.Events.Flows;

namespace Velmora.Game.Events.Stars.Flows;

/// <summary>Whether a box waits in a sub-event whose intro the player has not read.</summary>
public sealed class StarsEventMilestoneIntroFlowCondition(
    StarsEventIntroFlowCondition intro, StarsEventRewardCollectionFlowCondition rewardCollection) : IEventFlowCondition
{
    public bool isActive() => intro.isActive() && rewardCollection.isActive();
}
