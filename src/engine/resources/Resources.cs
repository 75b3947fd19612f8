namespace Velmora.Engine;

/// <summary>Gives out the game's assets by path, without extension. What isn't there is null, never an error.</summary>
public static class Resources
{
    /// <summary>
    /// An asset of a kind: an object template, a component of one, a sprite, a data asset,
    /// a text or anything that has a loader. Each is loaded once.
    /// </summary>
    public static T? load<T>(string path) where T : class => (T?)ResourceShelf.shared.value.load(typeof(T), path);

    /// <summary>Whatever lies under a path: an object template or data asset, else a sprite, else a text.</summary>
    public static object? load(string path) => ResourceShelf.shared.value.loadAny(path);

    /// <summary>The paths of all templates, scenes and data assets in a folder and below it. It reads the disk: keep the result.</summary>
    public static IEnumerable<string> list(string folder) =>
        ResourceShelf.shared.value.sources.SelectMany(static source => source.list(".xml"))
            .Where(path => path.StartsWith(folder + "/", StringComparison.Ordinal)).Distinct();

    /// <summary>
    /// Makes an object template of text in the format of the asset files, such as one from a
    /// content package. Returns null, with a line in the log, when it can't.
    /// </summary>
    public static SceneObject? parseTemplate(string text, string file) => ResourceShelf.shared.value.parseTemplate(text, file);

    /// <summary>Reads a data asset from text in the format of the asset files.</summary>
    public static T? parseData<T>(string text, string file) where T : DataAsset => ResourceShelf.shared.value.parseData(text, file) as T;

    /// <summary>Reads descriptions on another thread, with all templates that they use, so that loading them afterwards is quick.</summary>
    public static Task prepare(params string[] paths)
    {
        var shelf = ResourceShelf.shared.value;
        return World.current.loop.onWorker(() =>
        {
            foreach (var path in paths)
                shelf.prepare(path, []);
        });
    }

    /// <summary>
    /// Makes an object template in small steps, for a moment when nobody waits for it; loading it afterwards costs nothing.
    /// </summary>
    public static Task loadGently(string path) => ResourceShelf.shared.value.loadGently(path);

    /// <summary>
    /// Reads descriptions at once, with all templates that they use, so that loading them afterwards is quick. Any thread may do it, also
    /// before there is a game.
    /// </summary>
    public static void readAhead(params string[] paths)
    {
        var shelf = new ResourceShelf();
        foreach (var path in paths)
            shelf.prepare(path, []);
    }

    /// <summary>Adds a place to look for assets, before all present ones.</summary>
    public static void addSource(IAssetSource source) => ResourceShelf.shared.value.addSource(source);

    /// <summary>Takes a place of assets away. What was loaded stays.</summary>
    public static void removeSource(IAssetSource source) => ResourceShelf.shared.value.removeSource(source);

    /// <summary>Teaches a new kind of asset: how to get one by its path, or null.</summary>
    public static void addLoader<T>(Func<string, T?> load) where T : class => ResourceShelf.shared.value.addLoader(typeof(T), load);

    /// <summary>Forgets a loaded asset; the next one who asks gets it anew.</summary>
    public static void forget(string path) => ResourceShelf.shared.value.forget(path);

    /// <summary>Destroys the template of a path, if it was loaded, so that all it refers to can go. Its copies stay.</summary>
    public static void destroyTemplate(string path) => ResourceShelf.shared.value.destroyTemplate(path);
}
