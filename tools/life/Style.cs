namespace Velmora.Tools.Life;

/// <summary>How somebody lives with the game.</summary>
public sealed record Style
{
    /// <summary>The level with which they begin.</summary>
    public int firstLevel { get; init; } = 1;

    /// <summary>The rooms that they furnish first; the others follow as the game offers them.</summary>
    public IReadOnlyList<int> rooms { get; init; } = [];

    /// <summary>Whether they never pay with money.</summary>
    public bool isThrifty { get; init; }

    /// <summary>Whether they only want to play and to furnish, until their lives are used up.</summary>
    public bool isDevoted { get; init; }

    /// <summary>Whether they close most of what comes without reading it.</summary>
    public bool isHasty { get; init; }

    /// <summary>Whether the line drops, the clock jumps and the game is killed.</summary>
    public bool hasTrouble { get; init; } = true;

    /// <summary>Whether they play on two installations of one account by turns.</summary>
    public bool hasTwoInstallations { get; init; }

    /// <summary>How often the windows on both stand open, and they go from one to the other.</summary>
    public double openWindows { get; init; } = 0.3;

    /// <summary>The way from the porch to the last room without the store.</summary>
    public static Style road => new() { isThrifty = true, isDevoted = true, hasTrouble = false };

    /// <summary>
    /// Every third player begins with the first level. The others have played before, or few would meet the later features.
    /// </summary>
    public static Style ofSeed(ulong seed) =>
        new() { firstLevel = seed % 3 == 1 ? 1 : 5 + (int)(seed * 37 % 110), isThrifty = seed % 2 == 0, isHasty = seed % 5 == 3 };
}
