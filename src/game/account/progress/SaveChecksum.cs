using System.Security.Cryptography;
using System.Text;

namespace Velmora.Game.Account.Progress;

/// <summary>
/// Makes damage to a save file show, which can otherwise read as a sound progress with parts missing. The sum is the first
/// member of the JSON, so that readers who don't know it pass over it.
/// </summary>
public static class SaveChecksum
{
    private const string START = "{\"checksum\":\"";
    private const string END = "\",";
    private const int DIGITS = 64;

    /// <summary>The text of a JSON object with the sum of its members in front of them.</summary>
    public static string add(string json) => START + sumOf(json[1..]) + END + json[1..];

    /// <summary>Throws an <see cref="InvalidDataException"/> when the text is not what was summed. Older files have no sum.</summary>
    public static string verify(string text)
    {
        if (!text.StartsWith(START, StringComparison.Ordinal))
            return text;
        var json = "{" + text[Math.Min(text.Length, START.Length + DIGITS + END.Length)..];
        return add(json) == text ? json : throw new InvalidDataException("The file is damaged: its checksum is wrong.");
    }

    private static string sumOf(string members) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(members)));
}
