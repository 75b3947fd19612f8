namespace Velmora.Engine;

/// <summary>A place where assets lie: the game's own folder, or a package from the network.</summary>
public interface IAssetSource
{
    /// <summary>Opens a file by resource path and extension, or gives null when there is none. May be called on any thread.</summary>
    Stream? open(string path, string extension);

    /// <summary>The description in an ".xml" file, or null when there is none. May be called on any thread.</summary>
    AssetNode? describe(string path);

    /// <summary>The paths of all files with an extension, without it.</summary>
    IEnumerable<string> list(string extension);

    /// <summary>
    /// The paths of the ".xml" files of one name, each in another folder below the given one. May be called on any thread.
    /// </summary>
    IEnumerable<string> findInFolders(string folder, string name) =>
        list(".xml").Where(path => path.Split('/') is [.. var above, _, var last] && last == name && string.Join('/', above) == folder);
}
