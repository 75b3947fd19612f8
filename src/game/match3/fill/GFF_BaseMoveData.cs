namespace Velmora.Game.Match3.Fill;

/// <summary>The record of one run of the fill algorithm.</summary>
public abstract class GFF_BaseMoveData
{
    /// <summary>The decision under which the run worked.</summary>
    public GFF_DECISION_TYPES moveDecision;
}
