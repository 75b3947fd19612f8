namespace Velmora.Server;

/// <summary>What a server is started with.</summary>
public sealed record ServerOptions
{
    /// <summary>
    /// Where the store lies, and beside it the folder "content" with newer
    /// configurations and levels; null keeps everything in memory.
    /// </summary>
    public string? dataFolder { get; init; }

    /// <summary>Whether the store is deleted afterwards, so that it needn't wait until a change lies safely on the disk.</summary>
    public bool isThrownAway { get; init; }

    /// <summary>The folder with the game's own configurations and levels.</summary>
    public string? contentFolder { get; init; }

    /// <summary>The folder with the packages and pictures that the build has made for games to fetch.</summary>
    public string? builtFilesFolder { get; init; }

    /// <summary>The secret that signs requests; the game has the same.</summary>
    public string signSalt { get; init; } = "";

    /// <summary>The folder with the built pictures, among them those that the shop's configuration names.</summary>
    public string? picturesFolder { get; init; }

    /// <summary>The present moment.</summary>
    public Func<DateTime> utcNow { get; init; } = () => DateTime.UtcNow;

    /// <summary>Counts seconds, to whatever the machine's clock is set meanwhile; null where nothing does.</summary>
    public Func<double>? passedSeconds { get; init; }

    /// <summary>Games below this version are told to update.</summary>
    public Version? minimumVersion { get; init; }

    /// <summary>What is new, by version.</summary>
    public IReadOnlyDictionary<string, string> releaseNotes { get; init; } = new Dictionary<string, string>();

    /// <summary>Whether it runs inside a game and serves that alone.</summary>
    public bool isInsideGame { get; init; }

    /// <summary>The device ids of those who may reset, rewind and take for nothing on a host.</summary>
    public IReadOnlyCollection<string> testerDevices { get; init; } = [];

    /// <summary>While there is one, the games of all but testers are told to show it and to leave.</summary>
    public string? maintenanceMessage { get; init; }

    /// <summary>The passwords of testers, by login.</summary>
    public IReadOnlyDictionary<string, string> testers { get; init; } = new Dictionary<string, string>();
}
