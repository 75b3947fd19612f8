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

    /// <summary>How many things they do at most before they leave the game.</summary>
    public int longestSitting { get; init; } = 100;

    /// <summary>How often they sign in or out before they play.</summary>
    public double signIns { get; init; } = 0.15;

    /// <summary>How often they go to a friend's host, or back from there.</summary>
    public double visits { get; init; } = 0.1;

    /// <summary>The way from the porch to the last room without the store.</summary>
    public static Style road => new() { isThrifty = true, isDevoted = true, hasTrouble = false, signIns = 0, visits = 0 };

    /// <summary>Whoever stays nowhere for long.</summary>
    public Style asRestless() => this with { longestSitting = 25, signIns = 0.7, visits = 0.3 };

    /// <summary>
    /// Every third player begins with the first level. The others have played before, or few would meet the later features.
    /// </summary>
    public static Style ofSeed(ulong seed) =>
        new() { firstLevel = seed % 3 == 1 ? 1 : 5 + (int)(seed * 37 % 110), isThrifty = seed % 2 == 0, isHasty = seed % 5 == 3 };
}
