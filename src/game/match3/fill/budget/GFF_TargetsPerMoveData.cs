namespace Velmora.Game.Match3.Fill.Budget;

/// <summary>How far the player is, and what each refilled cell should bring because of that. Shares run from 0 to 1.</summary>
public sealed class GFF_TargetsPerMoveData
{
    public float fullTargets;
    public float fullMoves;

    /// <summary>The share of the goals that is reached.</summary>
    public float currentCompletionOfGoals_Tc;

    /// <summary>The share of the moves that is spent.</summary>
    public float movesMade_Md;

    /// <summary>The share of the goals that should be reached by now.</summary>
    public float desiredCompletionOfGoals_Tt;

    public float currentCellWorthInitial_Cc;
    public float currentCellWorthClamped;

    /// <summary>The worth that the refill works with.</summary>
    public float currentCellWorthFinal;
}
