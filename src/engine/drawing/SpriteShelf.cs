namespace Velmora.Engine;

/// <summary>The sprites of one running game, each made once.</summary>
internal sealed class SpriteShelf
{
    private readonly Dictionary<string, Sprite?> _sprites = [];
    private readonly Dictionary<string, IReadOnlyList<Sprite>> _atlases = [];
    private PictureIndex? _index;
    private PictureReader? _reader;

    /// <summary>Called with the pixels of each sprite that is new: where there is a window, they are read ahead.</summary>
    internal Action<PixelSource>? readAhead { get; set; }

    internal PictureReader? reader
    {
        get
        {
            _ = index;
            return _reader;
        }
    }

    internal PictureIndex index => _index ?? findIndex();

    internal void use(PictureIndex index, PictureReader? reader)
    {
        _index = index;
        _reader = reader;
        _sprites.Clear();
        _atlases.Clear();
    }

    internal Sprite? load(string path)
    {
        if (_sprites.TryGetValue(path, out var sprite))
            return sprite;
        sprite = make(path);
        if (sprite != null)
        {
            var pressed = path + Control.PRESSED;
            // Read with the first sight of its neighbour, and not ahead: most buttons that a scene has are never seen.
            if (index.find(pressed) != null)
                sprite.source.follower = (_sprites.GetValueOrDefault(pressed) ?? make(pressed))!.source;
            readAhead?.Invoke(sprite.source);
        }
        return sprite;
    }

    internal Sprite? load(string atlas, string name)
    {
        foreach (var sprite in loadAll(atlas))
            if (sprite.name == name)
                return sprite;
        return null;
    }

    internal IReadOnlyList<Sprite> loadAll(string atlas)
    {
        if (!_atlases.TryGetValue(atlas, out var sprites))
            _atlases[atlas] = sprites = index.tryGetAtlas(atlas, out var pictures) ? [.. pictures.Select(x => load(x.path)!)] : [];
        return sprites;
    }

    private Sprite? make(string path) => _sprites[path] = index.find(path) is { } picture ? new Sprite(picture) : null;

    private PictureIndex findIndex()
    {
        try
        {
            var folder = AssetFolder.find();
            _reader = new PictureReader(folder.pictures);
            _index = PictureIndex.loadShared(folder.pictureIndex);
        }
        catch (Exception e) when (e is IOException or InvalidDataException)
        {
            Log.error("No pictures: " + e.Message);
            _index = PictureIndex.empty;
        }
        return _index;
    }
}
