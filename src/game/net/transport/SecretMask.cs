using System.Text.RegularExpressions;

namespace Velmora.Game.Net.Transport;

/// <summary>
/// Keeps passwords and tokens out of logged requests and replies, and the ids of devices, which open a player's account.
/// </summary>
public static partial class SecretMask
{
    public static string mask(string json) => secret().Replace(json, "$1\"***\"");

    [GeneratedRegex("""("(?:token|pass|(?:last)?deviceId)"\s*:\s*)"(?:[^"\\]|\\.)+"?""", RegexOptions.IgnoreCase)]
    private static partial Regex secret();
}
