namespace Velmora.Game.Content;

/// <summary>The data files that ship with the game: texts by resource path, without their file ending.</summary>
public static class BuiltInContent
{
    private static readonly Lazy<string> _root = new(static () =>
        AssetFolder.findAssets()
        ?? throw new DirectoryNotFoundException($"No assets beside the program nor above it, in {AppContext.BaseDirectory}."));

    /// <summary>The folder of everything that ships with the game.</summary>
    public static string root => _root.Value;

    /// <summary>
    /// The folder of what the build makes of the rooms: beside the assets where the
    /// game is installed, else in the source tree's output.
    /// </summary>
    public static string made => Path.GetFullPath(Path.Combine(root, "../content")) is var installed && Directory.Exists(installed)
        ? installed
        : Path.GetFullPath(Path.Combine(root, "../out/content"));

    public static bool has(string resourcePath) => File.Exists(pathOf(resourcePath));

    /// <summary>The text of a resource, null when there is none.</summary>
    public static string? readText(string resourcePath) => has(resourcePath) ? File.ReadAllText(pathOf(resourcePath)) : null;

    private static string pathOf(string resourcePath) => Path.Combine(root, resourcePath + ".json");
}
