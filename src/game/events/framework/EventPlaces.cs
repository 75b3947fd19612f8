namespace Velmora.Game.Events.Framework;

/// <summary>Where an event stands among the others, the lowest number first. Null means that it has no part in it.</summary>
public sealed record EventPlaces
{
    /// <summary>For those who don't mind. Among equals, the type with the lower number goes first.</summary>
    public const int LAST = 10000;

    /// <summary>When the data of all events are fetched.</summary>
    public int? refresh { get; init; } = LAST;

    /// <summary>When all events hear of a level.</summary>
    public int? report { get; init; } = LAST;

    /// <summary>When several have a gift waiting, and only one icon can fly to the middle.</summary>
    public int? gift { get; init; } = LAST;

    /// <summary>Among the testers' screens.</summary>
    public int? screen { get; init; } = LAST;

    /// <summary>When a tester begins all events again.</summary>
    public int? reset { get; init; } = LAST;
}
