/*
 * Turns resource paths into finished assets and remembers them, so that the next request gets the
 * same object. Requests enter at load or loadAny and part by type: what has a description goes
 * through loadDescribed and make into _described, what has a loader lands in _loaded, and null is
 * remembered in both. The sources are asked in order, the latest added first. The prepare methods
 * read ahead and touch neither dictionary, so they can run on a worker; loadGently sends them
 * there and then builds in slices between frames.
 */
namespace Velmora.Engine;

/// <summary>The loaded assets of one running game.</summary>
internal sealed class ResourceShelf
{
    internal static readonly Shared<ResourceShelf> shared = new(static () => new ResourceShelf());

    private static readonly string[] _textExtensions = [".txt", ".json", ".csv"];

    /// <summary>
    /// By path. Null stands for a description that is missing or couldn't be made, so that neither
    /// the search nor its error comes again at each request.
    /// </summary>
    private readonly Dictionary<string, object?> _described = [];
    /// <summary>
    /// By kind as well, since one path may be both a sprite and a text.
    /// </summary>
    private readonly Dictionary<(Type, string), object?> _loaded = [];
    private readonly Dictionary<Type, Func<string, object?>> _loaders = [];
    private readonly HashSet<string> _loading = [];
    private volatile IAssetSource[]? _sources;

    internal ResourceShelf()
    {
        addLoader(typeof(Sprite), Sprites.load);
        addLoader(typeof(TextAsset), loadText);
        addLoader(typeof(SoundClip), Sounds.load);
        addLoader(typeof(Material), path => loadDescribed(path) as Material);
        addLoader(typeof(AnimationClip), path => loadDescribed(path) as AnimationClip);
        addLoader(typeof(AnimatorController), path => loadDescribed(path) as AnimatorController);
    }

    /// <summary>Replaced and never changed, since workers go through it while packages come and go.</summary>
    internal IReadOnlyList<IAssetSource> sources => _sources ??= findSources();

    internal void addSource(IAssetSource source)
    {
        // It goes in front and so hides files of the same path in older sources, but an asset
        // already made stays until forget.
        _sources = [source, .. sources];
        // What was missing may be there now.
        foreach (var path in _described.Where(static x => x.Value == null).Select(static x => x.Key).ToArray())
            _described.Remove(path);
        foreach (var key in _loaded.Where(static x => x.Value == null).Select(static x => x.Key).ToArray())
            _loaded.Remove(key);
    }

    internal void removeSource(IAssetSource source) => _sources = [.. sources.Where(x => x != source)];

    internal void addLoader(Type type, Func<string, object?> load) => _loaders[type] = load;

    internal object? load(Type type, string path)
    {
        if (type == typeof(SceneObject))
            return loadTemplate(path);
        if (type == typeof(Transform))
            return loadTemplate(path)?.transform;
        if (typeof(Component).IsAssignableFrom(type) || type.IsInterface)
            return loadTemplate(path)?.get(type);
        if (typeof(DataAsset).IsAssignableFrom(type))
            return loadDescribed(path) is { } asset && type.IsInstanceOfType(asset) ? asset : null;
        // A kind without a loader throws, unlike a missing asset, which is null; object alone goes
        // on to loadAny.
        if (!_loaders.TryGetValue(type, out var loader))
            return type == typeof(object) ? loadAny(path) : throw new FormatException($"nothing loads a {type.Name}");
        if (!_loaded.TryGetValue((type, path), out var loaded))
            _loaded[(type, path)] = loaded = loader(path);
        return loaded;
    }

    internal object? loadAny(string path) => loadDescribed(path) ?? load(typeof(Sprite), path) ?? load(typeof(TextAsset), path);

    internal SceneObject? loadTemplate(string path)
    {
        var template = loadDescribed(path) as SceneObject;
        // destroyTemplate leaves the dead object in _described. It is noticed here, forgotten and
        // made anew; null passes the test and is returned.
        if (template is not { isDestroyed: true })
            return template;
        forget(path);
        return loadTemplate(path);
    }

    internal async Task loadGently(string path)
    {
        // Has the sources found on this thread, before the worker needs them.
        _ = sources;
        await World.current.loop.onWorker(() => prepare(path, []));
        await makeGently(path, []);
    }

    internal AssetNode? describe(string path)
    {
        // The first source that has the path wins. An AssetException goes straight to the caller,
        // and no later source is asked.
        foreach (var source in sources)
            if (source.describe(path) is { } node)
                return node;
        return null;
    }

    /// <summary>
    /// What stands for the templates of one name in many folders ("Events/*/Icon"): a use for each, by the "place" that its file
    /// names, and then by its path. Null for a plain use.
    /// </summary>
    internal List<AssetNode>? spread(AssetNode use)
    {
        if (use["template"]?.Split("/*/") is not [var folder, var name])
            return null;
        // A path that two sources hold counts once. Places 2, none and 1 come out as 1, 2, none;
        // equal places go by path, whichever source they come from.
        return [.. sources.SelectMany(source => source.findInFolders(folder, name)).Distinct()
            .Select(path => (path, place: placeOf(path)))
            .OrderBy(static one => one.place).ThenBy(static one => one.path, StringComparer.Ordinal)
            .Select(one => use.with("template", one.path))];
    }

    /// <summary>Called on a worker: only reads descriptions.</summary>
    internal void prepare(string path, HashSet<string> seen)
    {
        if (!seen.Add(path))
            return;
        try
        {
            if (describe(path) is { } node)
                prepare(node, seen);
        }
        catch (AssetException)
        {
            // Whoever loads it will say so.
        }
    }

    /// <summary>
    /// The text is parsed inside guard, so bad text is logged and gives null. The result isn't
    /// stored: each call makes another object.
    /// </summary>
    internal SceneObject? parseTemplate(string text, string file) =>
        guard(file, () => make(AssetParser.parse(text, file), file)) as SceneObject;

    internal DataAsset? parseData(string text, string file) => guard(file, () => make(AssetParser.parse(text, file), file)) as DataAsset;

    internal void destroyTemplate(string path) => (_described.GetValueOrDefault(path) as SceneObject)?.destroy();

    internal void forget(string path)
    {
        _described.Remove(path);
        foreach (var key in _loaded.Keys.Where(x => x.Item2 == path).ToArray())
            _loaded.Remove(key);
    }

    /// <summary>What an error says of an asset that isn't there.</summary>
    internal string missing(Type type, string path) => $"there is no {type.Name} {path}{(type == typeof(Sprite) ? Guess.nearest(path, Sprites.shelf.index.all.Select(static x => x.path)) : hint(path))}";

    internal string hint(string path) => Guess.nearest(path, sources.SelectMany(static x => x.list(".xml")));

    /// <summary>
    /// Walks the whole tree. Type names share the set with paths, and the "&lt;" before them keeps
    /// the two apart.
    /// </summary>
    private void prepare(AssetNode node, HashSet<string> seen)
    {
        if (node.name == "use" && node["template"] is { } template)
            foreach (var path in spread(node)?.Select(static one => one["template"]!) ?? [template])
                prepare(path, seen);
        else if (char.IsUpper(node.name[0]) && seen.Add("<" + node.name))
            TypeNames.learn(node.name);
        foreach (var child in node.children)
            prepare(child, seen);
    }

    private int placeOf(string path)
    {
        try
        {
            // No file, no place and a place that isn't a whole number all sort last.
            return int.TryParse(describe(path)?["place"], out var place) ? place : int.MaxValue;
        }
        catch (AssetException)
        {
            // Whoever loads it will say so.
            return int.MaxValue;
        }
    }

    /// <summary>What a template uses comes first, so that each step is small.</summary>
    private async Task makeGently(string path, HashSet<string> seen)
    {
        // Stops at a circle, at a path already known, even as null, and at descriptions that don't
        // make objects.
        if (!seen.Add(path) || _described.ContainsKey(path) || findDescription(path) is not { name: "object" or "use" } node)
            return;
        foreach (var inner in findUses(node).Distinct().ToArray())
            await makeGently(inner, seen);
        var world = World.current;
        var builder = new ObjectBuilder(this);
        var steps = builder.build([node], null).GetEnumerator();
        // Each round builds until the slice's time is up and then lets a frame pass; true means
        // that no steps are left. When the frame's work is full already, nothing is built and the
        // next one tries again.
        while (!world.buildTemplate(() => SceneSwitch.buildSlice(steps, world.options.isLive)))
            await Delay.frame();
        await Delay.frame();
        // Somebody may have needed it meanwhile.
        if (!_described.TryAdd(path, builder.roots.FirstOrDefault()))
            builder.roots.FirstOrDefault()?.destroy();
    }

    private AssetNode? findDescription(string path)
    {
        try
        {
            return describe(path);
        }
        catch (AssetException)
        {
            // Whoever loads it will say so.
            return null;
        }
    }

    private static IEnumerable<string> findUses(AssetNode node)
    {
        if (node.name == "use" && node["template"] is { } template && !template.Contains('*'))
            yield return template;
        foreach (var child in node.children)
            foreach (var inner in findUses(child))
                yield return inner;
    }

    private object? loadDescribed(string path)
    {
        if (_described.TryGetValue(path, out var known))
            return known;
        // If A uses B and B uses A, the second request for A ends here. Its null isn't stored, so
        // the outer A still gets its own result.
        if (!_loading.Add(path))
        {
            Log.error($"{path} uses itself");
            return null;
        }
        try
        {
            return _described[path] = guard(path, () => describe(path) is { } node ? make(node, path) : null);
        }
        finally
        {
            _loading.Remove(path);
        }
    }

    private object? make(AssetNode node, string path)
    {
        var name = path[(path.LastIndexOf('/') + 1)..];
        if (node.name is "object" or "use")
            return World.current.buildTemplate(() =>
            {
                var builder = new ObjectBuilder(this);
                foreach (var _ in builder.build([node], null)) { }
                return builder.roots.FirstOrDefault();
            });
        // SceneSwitch builds scenes; asked for as an asset, one counts as missing.
        if (node.name == "scene")
            return null;
        if (node.name == "clip")
            return AnimatorReader.readClip(node, name);
        if (node.name == "material")
            return MaterialReader.read(node);
        if (node.name == "animator")
            return AnimatorReader.readController(node, name);
        Type type;
        try
        {
            type = TypeNames.find(node.name, typeof(DataAsset));
        }
        catch (FormatException e)
        {
            throw new AssetException(node, e.Message);
        }
        var asset = (DataAsset)Activator.CreateInstance(type, true)!;
        asset.name = name;
        // Problems reported here are only logged, so the asset is still given out. onLoaded must
        // follow, since it may rely on the members.
        new ValueReader(new References([]), static (at, problem) => Log.error($"{at.file}:{at.line}: {problem}")).fill(asset, node, null);
        asset.onLoaded();
        return asset;
    }

    /// <summary>
    /// Turns a failure into null, which loadDescribed then remembers. An AssetException is logged
    /// by its message alone, others with the exception and the path.
    /// </summary>
    private static object? guard(string path, Func<object?> make)
    {
        try
        {
            return make();
        }
        catch (AssetException e)
        {
            Log.error(e.Message);
        }
        catch (Exception e)
        {
            Log.exception(e, path);
        }
        return null;
    }

    private TextAsset? loadText(string path)
    {
        // Sources come before extensions: a ".csv" in the first source wins over a ".txt" in the
        // second.
        foreach (var source in sources)
        {
            foreach (var extension in _textExtensions)
            {
                using var stream = source.open(path, extension);
                if (stream == null)
                    continue;
                using var reader = new StreamReader(stream);
                return new TextAsset(path[(path.LastIndexOf('/') + 1)..], reader.ReadToEnd());
            }
        }
        return null;
    }

    /// <summary>
    /// Gives an empty array, not null, when there is no folder, so that the next use doesn't search
    /// and log again.
    /// </summary>
    private static IAssetSource[] findSources()
    {
        if (AssetFiles.ofGame() is { } files)
            return [files];
        Log.error("There is no folder of assets.");
        return [];
    }
}
