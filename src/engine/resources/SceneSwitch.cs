using System.Diagnostics;

namespace Velmora.Engine;

/// <summary>Brings the next scene in and the old one out.</summary>
internal sealed class SceneSwitch
{
    private const double sliceMilliseconds = 5;

    /// <summary>Nothing moves yet, and the player waits.</summary>
    private const double sliceOfFirstScene = 10;

    internal string current { get; private set; } = "";

    internal event Action<string>? onLoaded;

    internal SceneLoading load(string path, bool isHeld)
    {
        var loading = new SceneLoading(path, isHeld);
        bring(loading).forget();
        return loading;
    }

    private async Task bring(SceneLoading loading)
    {
        var roots = new List<SceneObject>();
        try
        {
            var node = await read(loading.path);
            loading.progress = 0.3f;
            await build(node, loading, roots);
        }
        catch (Exception e)
        {
            foreach (var root in roots)
                root.destroy();
            Log.error($"Scene {loading.path}: {e.Message}");
            loading.fail(e);
            return;
        }
        loading.progress = 0.9f;
        loading.isReady = true;
        await Delay.until(() => !loading.isHeld);
        activate(loading, roots);
    }

    private static Task<AssetNode> read(string path)
    {
        var shelf = ResourceShelf.shared.value;
        _ = shelf.sources;
        return World.current.loop.onWorker(() =>
        {
            var node = shelf.describe(path) ?? throw new FileNotFoundException("there is no such scene");
            if (node.name != "scene")
                throw new AssetException(node, "a scene begins with <scene>");
            shelf.prepare(path, []);
            return node;
        });
    }

    private async Task build(AssetNode node, SceneLoading loading, List<SceneObject> roots)
    {
        var slice = current.Length == 0 ? sliceOfFirstScene : sliceMilliseconds;
        var world = World.current;
        var builder = new ObjectBuilder(ResourceShelf.shared.value);
        var steps = builder.build(node.children, null).GetEnumerator();
        await Delay.until(mayBuild);
        while (true)
        {
            var isOver = world.buildTemplate(() => buildSlice(steps, world.options.isLive, slice));
            loading.progress = 0.3f + 0.6f * builder.roots.Count / Math.Max(1, node.children.Count);
            if (isOver)
                break;
            var end = Stopwatch.GetTimestamp();
            await Delay.frame();
            // Frames that a late game catches up on follow each other at once. Nobody waits for a
            // held scene yet, so it takes no slice in each of them.
            await Delay.until(() => mayBuild() && (!loading.isHeld || Stopwatch.GetElapsedTime(end).TotalMilliseconds > sliceMilliseconds));
        }
        roots.AddRange(builder.roots);

        bool mayBuild() => !loading.isHeld || !world.isAwaited;
    }

    /// <summary>
    /// Builds for a short while, unless the frame has been long already. A headless game builds all at once, so that its frames
    /// don't depend on the machine.
    /// </summary>
    internal static bool buildSlice(System.Collections.IEnumerator steps, bool isLive, double slice = sliceMilliseconds)
    {
        if (World.current.workload.isFull())
            return false;
        var start = Stopwatch.GetTimestamp();
        while (steps.MoveNext())
            if (isLive && Stopwatch.GetElapsedTime(start).TotalMilliseconds > slice)
                return false;
        return true;
    }

    private void activate(SceneLoading loading, List<SceneObject> roots)
    {
        foreach (var old in World.current.roots.ToArray())
            if (!old.sceneObject.survivesSceneChange)
                old.sceneObject.destroy();
        World.current.forgetDestroyed();
        current = loading.path[(loading.path.LastIndexOf('/') + 1)..];
        foreach (var root in roots)
            root.enterScene();
        loading.finish();
        onLoaded?.Invoke(current);
    }
}
