using System.Diagnostics.CodeAnalysis;

namespace Velmora.Engine;

/// <summary>All pictures of the project by their resource path, and the atlases that their folders make.</summary>
public sealed class PictureIndex
{
    private readonly Dictionary<string, PictureInfo> _byPath;
    private readonly Dictionary<string, IReadOnlyList<PictureInfo>> _atlases;

    /// <summary>Builds the index of some pictures.</summary>
    /// <param name="pictures">The pictures, in any order.</param>
    /// <param name="guests">For an atlas, further folders whose pictures belong to it too.</param>
    public PictureIndex(IEnumerable<PictureInfo> pictures, IReadOnlyDictionary<string, IReadOnlyList<string>>? guests = null)
    {
        all = [.. pictures.OrderBy(x => x.path, StringComparer.Ordinal)];
        this.guests = guests ?? new Dictionary<string, IReadOnlyList<string>>();
        _byPath = all.ToDictionary(x => x.path, StringComparer.Ordinal);
        var folders = all.GroupBy(x => x.folder).ToDictionary(x => x.Key, x => x.ToArray(), StringComparer.Ordinal);
        _atlases = folders.ToDictionary(x => x.Key, x => (IReadOnlyList<PictureInfo>)x.Value, StringComparer.Ordinal);
        foreach (var (atlas, others) in this.guests)
            _atlases[atlas] = [.. others.Prepend(atlas).Distinct().SelectMany(x => folders.GetValueOrDefault(x) ?? [])];
    }

    /// <summary>An index without pictures.</summary>
    public static PictureIndex empty { get; } = new([]);

    /// <summary>Every picture, sorted by path.</summary>
    public IReadOnlyList<PictureInfo> all { get; }

    /// <summary>The folders whose pictures belong to an atlas beside its own.</summary>
    public IReadOnlyDictionary<string, IReadOnlyList<string>> guests { get; }

    /// <summary>The picture with this resource path, or null.</summary>
    public PictureInfo? find(string path) => _byPath.GetValueOrDefault(path);

    /// <summary>The pictures of an atlas in their stored order, which is by name, its own before its guests; false where no picture lies in that folder.</summary>
    public bool tryGetAtlas(string folder, [NotNullWhen(true)] out IReadOnlyList<PictureInfo>? pictures) => _atlases.TryGetValue(folder, out pictures);

    /// <summary>Reads the index that the build of the pictures wrote.</summary>
    public static PictureIndex load(string file) => PictureIndexFormat.read(File.ReadAllBytes(file));
}
