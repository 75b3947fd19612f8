namespace Velmora.Engine;

/// <summary>Where the assets and the pictures built from them lie on this machine.</summary>
public sealed class AssetFolder
{
    private AssetFolder(string assets, string pictures)
    {
        this.assets = assets;
        this.pictures = pictures;
    }

    /// <summary>The folder of everything that is not code, by resource path.</summary>
    public string assets { get; }

    /// <summary>The folder of the built pictures.</summary>
    public string pictures { get; }

    /// <summary>The index of the built pictures.</summary>
    public string pictureIndex => Path.Combine(pictures, "index.bin");

    /// <summary>Finds them beside the program, else in the source tree in which the program was built.</summary>
    public static AssetFolder find()
    {
        if (findAssets() is { } assets)
            foreach (var place in new[] { "../pictures", "../out/pictures" })
                if (Path.GetFullPath(Path.Combine(assets, place)) is var pictures && File.Exists(Path.Combine(pictures, "index.bin")))
                    return new AssetFolder(assets, pictures);
        throw new DirectoryNotFoundException(
            $"No assets with pictures beside the program nor above it, in {AppContext.BaseDirectory}. Build the solution, or install the game anew.");
    }

    /// <summary>The folder of everything that is not code, also where no picture has been built. Null when there is none.</summary>
    public static string? findAssets()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder != null; folder = folder.Parent)
            if (Path.Combine(folder.FullName, "assets") is var assets && Directory.Exists(assets))
                return assets;
        return null;
    }
}
