namespace Velmora.Game.Content.Packages;

/// <summary>Where content packages lie on this machine.</summary>
public static class PackageFolders
{
    private static readonly Shared<string> _builtIn = new(() => Path.Combine(BuiltInContent.made, "Packages"));

    /// <summary>The packages that ship with the game, each a file named by its asset id.</summary>
    public static string builtIn
    {
        get => _builtIn.value;
        set => _builtIn.value = value;
    }

    /// <summary>The downloaded packages; null where nothing is kept.</summary>
    public static string? cache =>
        World.current.options.cacheFolder is { } folder ? Path.Combine(folder, "assets") : null;
}
