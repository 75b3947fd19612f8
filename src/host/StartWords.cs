using System.Text.RegularExpressions;

namespace Velmora.Host;

/// <summary>What a host is started with, in any order: where it keeps its data, and where it listens. Either may be missing.</summary>
public sealed partial record StartWords(string? dataFolder, string? address)
{
    /// <summary>Null for words that are neither.</summary>
    public static StartWords? read(string[] words)
    {
        var address = words.LastOrDefault(isAddress);
        return words.Where(word => word != address).ToList() is var rest && rest.Count < 2 && !rest.Exists(static word => word.StartsWith('-'))
            ? new StartWords(rest.FirstOrDefault(), address)
            : null;
    }

    /// <summary>Whoever gives only the port means no folder of that name, unless there is one.</summary>
    private static bool isAddress(string word) => word.Contains("://") || shortAddress().IsMatch(word) && !Directory.Exists(word);

    [GeneratedRegex(@"^([\w.\[\]:-]*:)?\d+$")]
    private static partial Regex shortAddress();
}
