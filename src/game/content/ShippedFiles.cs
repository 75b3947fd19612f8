using Velmora.Game.Core.Constants;
using Velmora.Game.Net.Screens;

namespace Velmora.Game.Content;

/// <summary>
/// The rooms and pictures that the game brings for its own server to hand out. Their names hold their versions, so whoever serves the game
/// would send the same, and it reads them where they lie.
/// </summary>
public static class ShippedFiles
{
    private static readonly Shared<string> _folder = new(() => Path.Combine(BuiltInContent.made, "Files"));

    public static string folder
    {
        get => _folder.value;
        set => _folder.value = value;
    }

    public static IReadOnlyList<string> all =>
        Directory.Exists(folder) ? Directory.GetFiles(folder, "*", SearchOption.AllDirectories) : [];

    private static string network => $"{EnvironmentLinks.CDN}/{EnvironmentUtils.getEnvironment()}/";

    /// <summary>The file that stands behind an address of the delivery network; null where the game doesn't bring it.</summary>
    public static string? find(string address)
    {
        if (!address.StartsWith(network, StringComparison.Ordinal))
            return null;
        // Addresses come from configurations, and nothing in one may lead out of the folder.
        string[] parts = address[network.Length..].Split('/');
        return Array.TrueForAll(parts, isName) && Path.Combine([folder, .. parts]) is var file && File.Exists(file) ? file : null;
    }

    /// <summary>The version that the game brings of a package whose address has another one; null for none.</summary>
    public static string? findOther(string address) => address.Split('/')[^1].Split('_') is [var id, _]
        ? all.FirstOrDefault(file => Path.GetFileName(file).StartsWith(id + "_", StringComparison.Ordinal))
        : null;

    private static bool isName(string part) =>
        part.Length > 0 && part[0] != '.' && part.All(static letter => char.IsAsciiLetterOrDigit(letter) || letter is '_' or '-' or '.');
}
