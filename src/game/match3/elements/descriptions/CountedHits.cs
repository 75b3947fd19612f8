namespace Velmora.Game.Match3.Elements.Descriptions;

/// <summary>Which hits on an element count for the goal that asks for its removal.</summary>
public enum CountedHits
{
    None,
    Each,

    /// <summary>It counts once, however many hits it takes.</summary>
    Last,

    /// <summary>It counts once, and something of it is left for another hit.</summary>
    LastButOne,
}
