using System.Collections.Concurrent;

namespace Velmora.Engine;

/// <summary>Pictures that are read before there is a game, for the first thing that it shows.</summary>
internal static class EarlyPictures
{
    [Memo] private static readonly ConcurrentDictionary<(string path, int scale), Lazy<FramedPicture?>> _known = new();

    internal static void read(string[] paths, int scale)
    {
        var folder = new Lazy<AssetFolder>(AssetFolder.find);
        // All are named first: who needs one before it is there waits for it instead of reading it again.
        foreach (var path in paths)
            _known[(path, scale)] = new Lazy<FramedPicture?>(() =>
                PictureIndex.loadShared(folder.Value.pictureIndex).find(path) is { } picture
                    ? FramedPicture.read(new PictureReader(folder.Value.pictures), picture, scale, true) : null);
        foreach (var path in paths)
            if (_known.TryGetValue((path, scale), out var picture))
                _ = picture.Value;
    }

    internal static FramedPicture? take(string path, int scale) => _known.TryRemove((path, scale), out var picture) ? picture.Value : null;

    /// <summary>Lets go of those that nobody wanted.</summary>
    internal static void forget()
    {
        foreach (var key in _known.Keys)
            take(key.path, key.scale)?.Dispose();
    }
}
