namespace Velmora.Game.Content.Packages;

/// <summary>The packages whose assets the game can load at the moment, one of each name.</summary>
internal sealed class MountedPackages
{
    private static readonly Shared<MountedPackages> _shared = new(() => new MountedPackages());

    private readonly Dictionary<string, ContentPackage> _packages = [];

    private MountedPackages() => Resources.addLoader(loadSprite);

    internal static MountedPackages current => _shared.value;

    internal ContentPackage? find(string? name) => name == null ? null : _packages.GetValueOrDefault(name);

    /// <summary>Puts a package in place, or gives the one of the same name that is there already.</summary>
    internal ContentPackage mount(ContentPackage package)
    {
        if (find(package.name) is { } present)
            return present;
        _packages[package.name] = package;
        Resources.addSource(package);
        package.forgetAssets();
        return package;
    }

    internal void unmount(ContentPackage package, bool destroysAssets)
    {
        if (find(package.name) != package)
            return;
        _packages.Remove(package.name);
        Resources.removeSource(package);
        if (destroysAssets)
            package.destroyAssets();
        package.forgetAssets();
    }

    private Sprite? loadSprite(string path)
    {
        foreach (var package in _packages.Values)
            if (path.StartsWith(package.name + "/", StringComparison.Ordinal) && package.loadSprite(path) is { } sprite)
                return sprite;
        return Sprites.load(path);
    }
}
