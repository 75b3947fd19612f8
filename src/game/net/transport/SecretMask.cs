using System.Text.RegularExpressions;

namespace Velmora.Game.Net.Transport;

/// <summary>
/// Keeps passwords and tokens out of logged requests and replies, and the ids of devices and sign-ins, which open a player's account.
/// </summary>
public static partial class SecretMask
{
    /// <summary>What stands in the place of a secret.</summary>
    public const string HIDDEN = LogHub.HIDDEN;

    public static string mask(string json) => secret().Replace(json, $"$1\"{HIDDEN}\"");

    [GeneratedRegex("""("(?:token|pass|(?:last)?deviceId|facebookId|appleId)"\s*:\s*)"(?:[^"\\]|\\.)+"?""", RegexOptions.IgnoreCase)]
    private static partial Regex secret();
}
