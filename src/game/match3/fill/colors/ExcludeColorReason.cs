namespace Velmora.Game.Match3.Fill.Colors;

/// <summary>Why a new piece should not have a colour. It is avoided all the same, whatever the reason.</summary>
public enum ExcludeColorReason
{
    /// <summary>It would complete a line.</summary>
    Match3 = 0,

    /// <summary>It would bring a move.</summary>
    PotentialCombination = 1,
    SwitchColorSame = 2,
    DontKnow = 3,
}
