/*
 * Compares the share of goals reached with the share that DesiredTargetCalculator expects for the
 * moves spent, and turns the ratio into a worth per cell. The totals are fixed in the constructor.
 * Each call of countMovesAndTargets then overwrites the same targetsPerMoveData, so holders of
 * that object see the newest values.
 */
using Velmora.Game.Match3.Targets;

namespace Velmora.Game.Match3.Fill.Budget;

/// <summary>Counts what each refilled cell should bring: more when the player lags behind, less when he is ahead.</summary>
public sealed class OnTargetsPerMove_Decisions
{
    private readonly RtbaConfig.Algorithm _algorithm;
    private readonly DesiredTargetCalculator _calculator;
    private readonly float _finalMultiplier;

    public OnTargetsPerMove_Decisions(float fullMoves, LevelTargets? targets, RtbaConfig config, LevelRtbaConfig levelRtba)
    {
        _algorithm = config.algorithm;
        _finalMultiplier = levelRtba.finalMultiplier;
        _calculator = new DesiredTargetCalculator(levelRtba.overrideDynamicRtba && levelRtba.generalGoalCompletion != null
            ? levelRtba.generalGoalCompletion
            : config.generalGoalCompletion);
        targetsPerMoveData.fullMoves = fullMoves;
        targetsPerMoveData.fullTargets = targets?.countTargets() ?? 0;
    }

    public GFF_TargetsPerMoveData targetsPerMoveData { get; } = new();

    /// <summary>Counts anew, with the player's bonus in percent.</summary>
    public void countMovesAndTargets(int movesCount, LevelTargets? targets, float levelBonus)
    {
        var data = targetsPerMoveData;
        // movesCount is what is left: 15 of 20 gives 0.25. More moves left than at the start give
        // a negative share, which the calculator's clamp absorbs.
        data.movesMade_Md = share(data.fullMoves - movesCount, data.fullMoves);
        data.currentCompletionOfGoals_Tc = Math.Max(0, share(data.fullTargets - (targets?.countTargets() ?? 0), data.fullTargets));
        data.desiredCompletionOfGoals_Tt = _calculator.calculate(data.movesMade_Md);
        // With no goal reached there is nothing to divide by, so the minimum is taken. Otherwise
        // 0.5 desired against 0.25 reached gives 2 * M * minCell.
        data.currentCellWorthInitial_Cc = data.currentCompletionOfGoals_Tc <= 0
            ? _algorithm.minCell
            : _algorithm.M * (data.desiredCompletionOfGoals_Tt / data.currentCompletionOfGoals_Tc) * _algorithm.minCell;

        // The bonus moves both bounds: 20 percent makes them 1.2 times minCell and maxCell. The
        // multiplier comes after the clamp, so the final worth can lie outside them.
        var lower = (levelBonus + 100) * (_algorithm.minCell / 100);
        var upper = (levelBonus + 100) * (_algorithm.maxCell / 100);
        data.currentCellWorthClamped = Math.Max(lower, Math.Min(upper, data.currentCellWorthInitial_Cc));
        data.currentCellWorthFinal = data.currentCellWorthClamped * _finalMultiplier;
    }

    private static float share(float part, float whole) => whole == 0 ? 0 : part / whole;
}
