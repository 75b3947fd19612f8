namespace Velmora.Engine;

/// <summary>What a running game is given at its start.</summary>
public sealed record WorldOptions
{
    /// <summary>Where saves and settings live; null keeps everything in memory.</summary>
    public string? dataFolder { get; init; }

    /// <summary>Where what can be fetched again is kept.</summary>
    public string? cacheFolder { get; init; }

    /// <summary>Whether its files are deleted after it, so that it needn't wait until they lie safely on the disk.</summary>
    public bool isThrownAway { get; init; }

    /// <summary>The seed of both streams of chance.</summary>
    public ulong seed { get; init; } = 1;

    /// <summary>
    /// Whether a person plays in real time. Without it the clock is driven by hand and
    /// waits for pending work, so that every run is the same.
    /// </summary>
    public bool isLive { get; init; }

    /// <summary>The language that the player's system speaks, in the two letters of ISO 639; nothing where it is not known.</summary>
    public string language { get; init; } = "en";

    /// <summary>The day on which a headless run begins.</summary>
    public DateTime startUtc { get; init; } = new(2026, 1, 5, 12, 0, 0, DateTimeKind.Utc);

    /// <summary>Hears a headless run, which else leaves out all work on sounds.</summary>
    public ISoundListener? listener { get; init; }
}
