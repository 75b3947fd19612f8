using Velmora.Game.Match3.Fill.Algorithm;

namespace Velmora.Game.Match3.Fill;

/// <summary>The record of one run of the fill algorithm.</summary>
public abstract class GFF_BaseMoveData
{
    /// <summary>The decision under which the run worked.</summary>
    public GFF_DECISION_TYPES moveDecision;

    /// <summary>Notes what the field is worth when the run begins.</summary>
    public abstract void addStartFieldData(GFF_FieldWorthData fieldData);

    /// <summary>Notes a copy of a combination that the run has placed.</summary>
    public abstract void addNewCombinationData(GFF_CombinationData combData);

    /// <summary>Notes what the field is worth when the run ends.</summary>
    public abstract void addEndMoveWorth(GFF_FieldWorthData fieldData);

    /// <summary>What that percentage of a full field is worth.</summary>
    public abstract float getFieldNeededfWorth(float percents);

    /// <summary>What the field was worth after the run.</summary>
    public abstract float getFieldEndOfMoveWorth();

    /// <summary>What the field was worth after the run, its bonuses included.</summary>
    public abstract float getFieldEndOfMoveWithBonusesWorth();
}
