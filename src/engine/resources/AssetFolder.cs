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
    public static AssetFolder find() => find(AppContext.BaseDirectory);

    /// <summary>Finds them, beginning in a folder and going upwards.</summary>
    public static AssetFolder find(string start)
    {
        for (var folder = new DirectoryInfo(start); folder != null; folder = folder.Parent)
        {
            var assets = Path.Combine(folder.FullName, "assets");
            foreach (var pictures in new[] { Path.Combine(folder.FullName, "pictures"), Path.Combine(folder.FullName, "out", "pictures") })
                if (Directory.Exists(assets) && File.Exists(Path.Combine(pictures, "index.bin")))
                    return new AssetFolder(assets, pictures);
        }
        throw new DirectoryNotFoundException($"No assets beside the program nor above it, in {start}. Build the solution, or install the game anew.");
    }
}
