using System.Numerics;
using static Velmora.Game.Economy.Rewards.Lists.RewardContext;

namespace Velmora.Game.Economy.Rewards.Flights;

/// <summary>What all kinds share: the target is looked for at the moment it is needed.</summary>
public abstract class FlyingRewardType(RewardType type, Func<Transform?> getTarget) : IFlyingRewardType
{
    public bool hasTarget => getTarget() is { sceneObject.isDestroyed: false };

    public abstract void setData();

    public RewardType getType() => type;

    public Vector3 getTargetPosition() => hasTarget ? getTarget()!.position : Vector3.Zero;

    public virtual void updateMeterValue()
    {
    }
}
