namespace Velmora.Engine;

/// <summary>
/// Pictures that came after the game was built, such as those of a package. Like the
/// built ones, each is read on a worker when it is first needed.
/// </summary>
public sealed class PictureSet
{
    /// <summary>The note of a picture that has no file of its own, since it is this one of the game.</summary>
    public const string sameAs = "same-as";

    private readonly Dictionary<string, Sprite> _sprites = [];
    private readonly PictureIndex _index;
    private readonly PictureReader _reader;

    /// <summary>Takes their index, and a way to get the bytes of a picture's PNG file by its name; that is asked on any thread.</summary>
    public PictureSet(PictureIndex index, Func<string, byte[]?> readFile)
    {
        _index = index;
        _reader = new PictureReader(readFile);
    }

    /// <summary>The picture with this resource path, or null.</summary>
    public Sprite? load(string path)
    {
        if (_sprites.TryGetValue(path, out var known))
            return known;
        if (_index.find(path) is not { } picture)
            return null;
        var pixels = picture.notes.TryGetValue(sameAs, out var other) && Sprites.shelf.index.find(other) is { } built
            ? new PixelSource(built)
            : new PixelSource(picture) { reader = _reader };
        return _sprites[path] = new Sprite(picture, pixels);
    }

    /// <summary>Gives back the memory of all that were drawn.</summary>
    public void release()
    {
        foreach (var sprite in _sprites.Values)
        {
            // Some may still be on their way from a worker.
            sprite.source.isLetGo = true;
            if (sprite.source.slot != null)
                Drawing.current.pictures.release(sprite.source);
        }
        _sprites.Clear();
    }
}
