namespace Velmora.Game.Match3.Elements.Descriptions;

/// <summary>What an element does to a statue or special item under it.</summary>
public enum StatueCover
{
    /// <summary>The statue can be seen through it.</summary>
    None,

    /// <summary>It hides the statue until it is removed.</summary>
    UntilRemoved,

    /// <summary>It is never removed, so no level may lay a statue there.</summary>
    Forever,
}
