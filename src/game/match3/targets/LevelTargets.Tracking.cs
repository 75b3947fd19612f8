using static Velmora.Game.Tracking.Tracking;

namespace Velmora.Game.Match3.Targets;

/// <summary>How far the goals have come, and what analytics hears of it.</summary>
public sealed partial class LevelTargets
{
    /// <summary>Under which names each of the three goals is reported.</summary>
    private static readonly (Tracking.Tracking count, Tracking.Tracking percentage, Tracking.Tracking left,
        Tracking.Tracking goal)[] _slots =
    [
        (TARGET_INCREASE_1, TARGET_1_PERCENTAGE_CHANGED, TARGET1_COUNTER, TARGET1_GOAL),
        (TARGET_INCREASE_2, TARGET_2_PERCENTAGE_CHANGED, TARGET2_COUNTER, TARGET2_GOAL),
        (TARGET_INCREASE_3, TARGET_3_PERCENTAGE_CHANGED, TARGET3_COUNTER, TARGET3_GOAL),
    ];

    /// <summary>How far the ingredients of each such goal were from their catchers when the level began.</summary>
    private readonly Dictionary<Target, int> _initialIngredientDistance = [];

    /// <summary>Takes the reports; null in a level without a game around it.</summary>
    public Action<Tracking.Tracking, object?>? track;

    /// <summary>The field is complete: the way of the ingredients is measured from here, and every goal is reported.</summary>
    public void onGeneratedGameField()
    {
        foreach (var target in levelTargets.Values)
            if (target.isIngredient())
                _initialIngredientDistance[target] = countToAccomplishTarget(target);
        // Analytics keeps each value until the next, and the level before may have had more goals.
        foreach (var slot in _slots)
            track?.Invoke(slot.goal, 0);
        foreach (var (index, target) in levelTargets)
        {
            changeTrackingInformation(index, target);
            track?.Invoke(_slots[index].goal, target.limitCount);
        }
    }

    public void onTurnEnded() => notifyTracking();

    public void movesCounterChanged(int counter) => notifyTracking();

    private float getPercentage(Target.Types type, Target target)
    {
        if (_initialIngredientDistance.GetValueOrDefault(target) is > 0 and var whole)
            return (whole - countToAccomplishTarget(target)) / (float)whole;
        return type == Target.Types.NONE || target.limitCount < 1 ? 0 : target.currentCount * 100f / target.limitCount;
    }

    /// <summary>Ingredients come nearer without being counted.</summary>
    private void notifyTracking()
    {
        foreach (var (index, target) in levelTargets)
            if (target.isIngredient())
                changeTrackingInformation(index, target);
    }

    private void changeTrackingInformation(int index, Target target)
    {
        if (track == null)
            return;
        track(_slots[index].count, target.currentCount);
        track(_slots[index].percentage, target.percentage);
        track(_slots[index].left, target.getTargetCount());
    }
}
