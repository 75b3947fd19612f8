namespace Velmora.Game.Match3.Fill.Budget;

/// <summary>The share of the goals that should be reached after a share of the moves.</summary>
public sealed class DesiredTargetCalculator(List<RtbaConfig.GeneralGoalCompletion> goalCompletion)
{
    private static readonly RtbaConfig.GeneralGoalCompletion _end = new(1, 1);

    public float calculate(float currentMovesAccomplish)
    {
        var (lower, upper) = getCurrentData(currentMovesAccomplish);
        var length = upper.steps - lower.steps;
        var share = Math.Clamp((currentMovesAccomplish - lower.steps) / (length == 0 ? 1 : length), 0, 1);
        return lower.goals + share * (upper.goals - lower.goals);
    }

    /// <summary>The points before and after that share of the moves. Without points everything should be reached at once.</summary>
    private (RtbaConfig.GeneralGoalCompletion lower, RtbaConfig.GeneralGoalCompletion upper) getCurrentData(float movesAccomplish)
    {
        var next = 0;
        while (next < goalCompletion.Count && goalCompletion[next].steps <= movesAccomplish
            && (next == 0 || goalCompletion[next].steps >= goalCompletion[next - 1].steps))
            next++;
        var lower = goalCompletion.Count == 0 ? _end : goalCompletion[Math.Max(0, next - 1)];
        return (lower, next < goalCompletion.Count ? goalCompletion[next] : _end);
    }
}
