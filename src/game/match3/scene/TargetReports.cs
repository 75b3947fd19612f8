/*
 * Reports count, percentage, remainder and limit of each goal to the current GameSession. A level
 * start sends all goals once and subscribes to their changes; after that, each change of the move
 * count and each end of a turn sends the ingredient goals again. The index of a goal picks its
 * event name from four parallel arrays.
 */
using Velmora.Game.App.Session;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Targets;
using Velmora.Game.Tracking;

namespace Velmora.Game.Match3.Scene;

/// <summary>Tells analytics how far the goals of a level have come. A level has up to three.</summary>
public sealed class TargetReports
{
    /// <summary>
    /// Position is the goal index, 0 to 2, so all four arrays must keep the same length and order.
    /// </summary>
    private static readonly Tracking.Tracking[] _counts = [Tracking.Tracking.TARGET_INCREASE_1, Tracking.Tracking.TARGET_INCREASE_2, Tracking.Tracking.TARGET_INCREASE_3];

    private static readonly Tracking.Tracking[] _percentages =
        [Tracking.Tracking.TARGET_1_PERCENTAGE_CHANGED, Tracking.Tracking.TARGET_2_PERCENTAGE_CHANGED, Tracking.Tracking.TARGET_3_PERCENTAGE_CHANGED];

    private static readonly Tracking.Tracking[] _left = [Tracking.Tracking.TARGET1_COUNTER, Tracking.Tracking.TARGET2_COUNTER, Tracking.Tracking.TARGET3_COUNTER];
    private static readonly Tracking.Tracking[] _goals = [Tracking.Tracking.TARGET1_GOAL, Tracking.Tracking.TARGET2_GOAL, Tracking.Tracking.TARGET3_GOAL];

    private readonly LevelController _level;

    public TargetReports(LevelController level)
    {
        _level = level;
        level.onLevelStarted += onLevelStarted;
        level.levelHistory.onChangeCountOfMoves += _ => reportIngredients();
        level.commandFlowController.onTurnEnded += reportIngredients;
    }

    private void onLevelStarted()
    {
        // Zeroes all three limits first: with two goals, the third then stays at 0 instead of
        // keeping an earlier level's value.
        foreach (var goal in _goals)
            report(goal, 0);
        if (_level.levelModel.targets is not { } targets)
            return;
        targets.onTargetChanged += reportTarget;
        foreach (var (index, target) in targets.levelTargets)
        {
            reportTarget(index, target);
            report(_goals[index], target.limitCount);
        }
    }

    /// <summary>
    /// A gem goal with limit 20 and 5 collected sends 5, 25 and 15.
    /// </summary>
    private void reportTarget(int index, Target target)
    {
        report(_counts[index], target.currentCount);
        report(_percentages[index], _level.levelModel.targets!.getTargetPercentage(index));
        report(_left[index], target.getTargetCount());
    }

    /// <summary>Ingredients come nearer without being counted.</summary>
    private void reportIngredients()
    {
        // Ingredient progress is a distance measured on the field, so nothing is sent before the
        // field is complete.
        if (!_level.isFullyGenerated || _level.levelModel.targets is not { } targets)
            return;
        foreach (var (index, target) in targets.levelTargets)
            if (target.isIngredient())
                reportTarget(index, target);
    }

    private static void report(Tracking.Tracking what, object value) => GameSession.Instance?.InvokeTrackingEvent(what, new TrackingParam(value));
}
