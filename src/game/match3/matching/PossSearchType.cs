namespace Velmora.Game.Match3.Matching;

/// <summary>Where the moving piece of a possible move comes from.</summary>
public enum PossSearchType
{
    /// <summary>From beside the shape.</summary>
    Diagonal = 0,

    /// <summary>Along the line that it completes.</summary>
    Distant = 1,

    /// <summary>Either; only used when asking.</summary>
    All = 2,
}
