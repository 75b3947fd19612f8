/*
 * Turns a live goal into plain numbers that no longer follow it; subtype can only be read together
 * with type, because its number comes from one of two enums.
 */
using Velmora.Game.Match3.Targets;

namespace Velmora.Game.Tracking.State;

/// <summary>A goal as it stood when its level began.</summary>
public class TrackingInitialLevelData
{
    public int initialAmount;
    public int type;
    public int subtype;

    public static TrackingInitialLevelData of(Target target) => new()
    {
        initialAmount = target.countOnStart,
        type = (int)target.type,
        subtype = target.isCollectable() ? (int)target.collectGoal : (int)target.removeGoal,
    };

    /// <summary>
    /// Builds a new object and leaves this one alone: a goal of 20 with 5 left gives initialAmount
    /// 20 and currentAmount 5.
    /// </summary>
    public TrackingCurrentLevelData withLeft(int amount) =>
        new() { initialAmount = initialAmount, type = type, subtype = subtype, currentAmount = amount };
}
