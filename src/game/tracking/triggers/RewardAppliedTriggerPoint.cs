using Velmora.Game.Core.Registry;
using Velmora.Game.Economy.Rewards;

namespace Velmora.Game.Tracking.Triggers;

/// <summary>A reward is paid; it tells the reward's id, its source and the multiplier.</summary>
public sealed class RewardAppliedTriggerPoint : TrackingEventTriggerPoint
{
    public RewardAppliedTriggerPoint(IServiceLocator services) =>
        services.waitService<IRewardManager>(
            rewards => rewards.onRewardApplied += (id, source, multiplier) => fire((id, source, multiplier)));
}
