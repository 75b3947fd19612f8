using System.Text.RegularExpressions;

namespace Velmora.Game.Net.Transport;

/// <summary>
/// Keeps passwords and tokens out of logged requests and replies, and the ids of devices and sign-ins, which open a player's account.
/// </summary>
public static partial class SecretMask
{
    /// <summary>What stands in the place of a secret.</summary>
    public const string HIDDEN = LogHub.HIDDEN;

    public static string mask(string json) => secret().Replace(json, $"${{name}}{HIDDEN}${{escape}}\"");

    // The giver of a gift is named by "from": a progress may bring one that the player's other device has begun.
    // A text can hold JSON of its own, with a backslash before each quote, or more the deeper it lies.
    [GeneratedRegex("""
        (?<name>(?<escape>\\*)"(?:token|pass|(?:last)?deviceId|from|facebookId|appleId)\k<escape>"\s*:\s*\k<escape>")
        (?!\k<escape>").+?(?:(?<!\\)\k<escape>"|$)
        """, RegexOptions.IgnoreCase | RegexOptions.IgnorePatternWhitespace | RegexOptions.Singleline)]
    private static partial Regex secret();
}
