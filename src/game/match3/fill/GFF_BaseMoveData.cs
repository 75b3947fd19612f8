namespace Velmora.Game.Match3.Fill;

/// <summary>The record of one run of the fill algorithm.</summary>
public abstract class GFF_BaseMoveData
{
    /// <summary>The decision under which the run worked.</summary>
    public GFF_DECISION_TYPES moveDecision;

    /// <summary>What that percentage of a full field is worth.</summary>
    public abstract float getFieldNeededfWorth(float percents);

    /// <summary>What the field was worth after the run, its bonuses included.</summary>
    public abstract float getFieldEndOfMoveWithBonusesWorth();
}
