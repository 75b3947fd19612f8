namespace Velmora.Engine;

/// <summary>How the game's window begins.</summary>
public sealed record WindowOptions
{
    /// <summary>What its title says.</summary>
    public string title { get; init; } = "";

    /// <summary>The resource path of its icon.</summary>
    public string? icon { get; init; }

    /// <summary>
    /// Called on a worker while the window opens, before there is a game: a good moment
    /// to do for the first time what takes long the first time.
    /// </summary>
    public Action? meanwhile { get; init; }

    /// <summary>Told after each frame what it has cost.</summary>
    public Action<FrameCost>? onFrameCost { get; init; }

    /// <summary>Width in the desktop's units, before its scale.</summary>
    public int width { get; init; } = 1440;

    /// <summary>Height in the desktop's units, before its scale.</summary>
    public int height { get; init; } = 1080;

    /// <summary>
    /// Seconds without input after which the system may switch the screen off. Who thinks about a move touches nothing, for some
    /// minutes at most.
    /// </summary>
    public double longestThought { get; init; } = 300;

    /// <summary>Whether pictures that can't be read are marked in a loud colour.</summary>
    public bool showsFaults { get; init; }
}
