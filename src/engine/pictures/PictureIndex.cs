using System.Diagnostics.CodeAnalysis;

namespace Velmora.Engine;

/// <summary>All pictures of the project by their resource path, and the atlases that their folders make.</summary>
public sealed class PictureIndex
{
    private sealed record Loaded(string file, DateTime written, PictureIndex index);

    // It never changes, so that all games in the process may share it.
    [Memo] private static Loaded? _last;

    private readonly Dictionary<string, PictureInfo> _byPath;
    private readonly PictureInfo[] _all;

    /// <summary>Builds the index of some pictures.</summary>
    /// <param name="pictures">The pictures, in any order.</param>
    /// <param name="guests">For an atlas, further folders whose pictures belong to it too.</param>
    public PictureIndex(IEnumerable<PictureInfo> pictures, IReadOnlyDictionary<string, IReadOnlyList<string>>? guests = null)
    {
        _all = [.. pictures];
        Array.Sort(_all, static (x, y) => string.CompareOrdinal(x.path, y.path));
        this.guests = guests ?? new Dictionary<string, IReadOnlyList<string>>();
        _byPath = new Dictionary<string, PictureInfo>(_all.Length, StringComparer.Ordinal);
        foreach (var picture in _all)
            _byPath.Add(picture.path, picture);
    }

    /// <summary>An index without pictures.</summary>
    public static PictureIndex empty { get; } = new([]);

    /// <summary>Every picture, sorted by path.</summary>
    public IReadOnlyList<PictureInfo> all => _all;

    /// <summary>The folders whose pictures belong to an atlas beside its own.</summary>
    public IReadOnlyDictionary<string, IReadOnlyList<string>> guests { get; }

    /// <summary>The picture with this resource path, or null.</summary>
    public PictureInfo? find(string path) => _byPath.GetValueOrDefault(path);

    /// <summary>
    /// The pictures of an atlas in their stored order, which is by name, its own before
    /// its guests; false where no picture lies in that folder.
    /// </summary>
    public bool tryGetAtlas(string folder, [NotNullWhen(true)] out IReadOnlyList<PictureInfo>? pictures)
    {
        var folders = guests.GetValueOrDefault(folder, []).Prepend(folder).Distinct();
        pictures = folders.SelectMany(x => _all.Where(picture => picture.isIn(x))).ToArray();
        return pictures.Count > 0;
    }

    /// <summary>Reads the index that the build of the pictures wrote.</summary>
    public static PictureIndex load(string file) => PictureIndexFormat.read(File.ReadAllBytes(file));

    /// <summary>The index in a file, which is read only once as long as it stays as it is.</summary>
    internal static PictureIndex loadShared(string file)
    {
        var written = File.GetLastWriteTimeUtc(file);
        if (_last is not { } last || last.file != file || last.written != written)
            _last = last = new Loaded(file, written, load(file));
        return last.index;
    }
}
