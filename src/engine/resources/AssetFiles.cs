using System.Collections.Concurrent;

namespace Velmora.Engine;

/// <summary>Assets in a folder of the machine.</summary>
public sealed class AssetFiles : IAssetSource
{
    // Descriptions are plain data, so that all games in the process may share them.
    [Memo] private static readonly ConcurrentDictionary<string, (DateTime written, AssetNode node)> _known = new();

    private readonly string _folder;
    private readonly string _shownAs;

    /// <summary>Uses a folder; messages name it by its last part.</summary>
    public AssetFiles(string folder)
    {
        _folder = Path.GetFullPath(folder);
        _shownAs = Path.GetFileName(_folder);
    }

    /// <summary>The game's own assets: beside the program, or above it in the source tree. Null when there are none.</summary>
    public static AssetFiles? ofGame() => AssetFolder.findAssets() is { } folder ? new AssetFiles(folder) : null;

    /// <inheritdoc/>
    public Stream? open(string path, string extension) => fileOf(path, extension) is { } file ? File.OpenRead(file) : null;

    /// <inheritdoc/>
    public AssetNode? describe(string path)
    {
        if (fileOf(path, ".xml") is not { } file)
            return null;
        var written = File.GetLastWriteTimeUtc(file);
        if (_known.TryGetValue(file, out var known) && known.written == written)
            return known.node;
        var node = AssetParser.parse(File.ReadAllText(file), $"{_shownAs}/{path}.xml");
        _known[file] = (written, node);
        return node;
    }

    /// <inheritdoc/>
    public IEnumerable<string> list(string extension) =>
        Directory.EnumerateFiles(_folder, "*" + extension, SearchOption.AllDirectories)
            .Select(file => Path.GetRelativePath(_folder, file)[..^extension.Length].Replace('\\', '/')).Order(StringComparer.Ordinal);

    /// <inheritdoc/>
    public IEnumerable<string> findInFolders(string folder, string name) =>
        Directory.Exists(Path.Combine(_folder, folder))
            ? new DirectoryInfo(Path.Combine(_folder, folder)).EnumerateDirectories()
                .Select(one => $"{folder}/{one.Name}/{name}").Where(path => fileOf(path, ".xml") != null)
            : [];

    private string? fileOf(string path, string extension)
    {
        // Paths may come from the network: none may lead out of the folder.
        var file = Path.GetFullPath(Path.Combine(_folder, path + extension));
        return file.StartsWith(_folder + Path.DirectorySeparatorChar, StringComparison.Ordinal) && File.Exists(file) ? file : null;
    }
}
