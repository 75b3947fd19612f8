using System.Numerics;
using static Velmora.Game.Economy.Rewards.Lists.RewardContext;

namespace Velmora.Game.Economy.Rewards.Flights;

/// <summary>Knows of one entry where it flies to and what changes there.</summary>
public interface IFlyingRewardType
{
    /// <summary>Whether the screen shows the place that it flies to.</summary>
    bool hasTarget { get; }

    /// <summary>Tells the fly helper what the entry holds.</summary>
    void setData();

    RewardType getType();

    Vector3 getTargetPosition();

    void updateMeterValue();
}
