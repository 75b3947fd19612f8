namespace Velmora.Tools.Trial;

/// <summary>Something that a player does, and that costs, brings or moves something of theirs.</summary>
/// <param name="name">What it is called on the command line.</param>
/// <param name="act">Does it in a game that stands in the room, up to the moment when it has brought everything.</param>
public sealed record Deed(string name, Func<Sitting, Task> act)
{
    /// <summary>The live events that are open, by their names in "featureUnlock". All others are off.</summary>
    public string[] events { get; init; } = [];

    /// <summary>Files that the server is given in place of the game's own, by their path.</summary>
    public (string path, string text)[] files { get; init; } = [];

    /// <summary>What the player has done before, in a sitting each.</summary>
    public Func<Sitting, Task>[] before { get; init; } = [];

    /// <summary>The hours after each of those sittings.</summary>
    public double pause { get; init; }
}
