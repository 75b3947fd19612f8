namespace Velmora.Game.Content.Configs;

/// <summary>What every configuration has: the name that says what it holds, and the version of its content.</summary>
public class BaseConfig
{
    public string name = "";
    public int version;

    /// <summary>
    /// What of a readable configuration would leave players without a game, or null. Entries that are empty although their
    /// type has no question mark are found without it.
    /// </summary>
    public virtual string? findFault() => null;
}
