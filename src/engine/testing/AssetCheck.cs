namespace Velmora.Engine;

/// <summary>
/// Loads every asset of the game and tells what is missing: a picture, a component, a field, a
/// method, an animation's target or the listener of its event.
/// </summary>
public sealed class AssetCheck
{
    /// <summary>Files that are no assets by themselves. A story is checked on the template that it becomes a part of.</summary>
    private static readonly string[] _foreign = ["styles", nameof(StoryMachine)];

    private readonly List<string> _problems = [];
    private readonly List<Func<Component, string?>> _questions = [];

    /// <summary>Adds a question to ask of every component in every template; the answer is a problem, or null.</summary>
    public void ask<T>(Func<T, string?> question) where T : Component =>
        _questions.Add(component => component is T match ? question(match) : null);

    /// <summary>Checks all assets of a source; the result is one line for each problem.</summary>
    public IReadOnlyList<string> run(World world, IAssetSource source)
    {
        _problems.Clear();
        var handler = world.log.handler;
        world.log.handler = new Collector(_problems);
        try
        {
            foreach (var path in source.list(".xml"))
                check(path, source);
        }
        finally
        {
            world.log.handler = handler;
        }
        return _problems.Distinct().ToList();
    }

    private void check(string path, IAssetSource source)
    {
        try
        {
            if (source.describe(path) is not { } node || _foreign.Contains(node.name))
                return;
            if (node.name == "scene")
                checkObjects(path, node, World.current.buildTemplate(() =>
                {
                    var builder = new ObjectBuilder(ResourceShelf.shared.value);
                    foreach (var _ in builder.build(node.children, null)) { }
                    return builder.roots;
                }));
            else if (Resources.load(path) is SceneObject template)
                checkObjects(path, node, [template]);
        }
        catch (AssetException e)
        {
            _problems.Add(e.Message);
        }
    }

    private void checkObjects(string path, AssetNode node, List<SceneObject> roots)
    {
        foreach (var root in roots)
        {
            foreach (var component in root.getAllInChildren<Component>(true))
            {
                if (component is Animator animator)
                    checkAnimator(path, animator);
                foreach (var question in _questions)
                    if (question(component) is { } problem)
                        _problems.Add($"{placeOf(component, node) ?? path}: {component.sceneObject.path}: {problem}");
            }
        }
    }

    /// <summary>The file and line of a component, or null when the file has it from a template.</summary>
    private static string? placeOf(Component component, AssetNode node)
    {
        var places = findParents(node, component.GetType().Name).ToList();
        var owner = places.Find(place => place["name"] == component.sceneObject.name) ?? places.FirstOrDefault();
        return owner?.children.Find(child => child.name == component.GetType().Name) is { } element
            ? $"{element.file}:{element.line}"
            : null;
    }

    private static IEnumerable<AssetNode> findParents(AssetNode node, string child) =>
        node.children.SelectMany(inner => findParents(inner, child))
            .Concat(node.children.Exists(inner => inner.name == child) ? [node] : []);

    private void checkAnimator(string path, Animator animator)
    {
        if (animator.controller == null)
            return;
        foreach (var state in animator.controller.layers.SelectMany(static x => x.states))
        {
            foreach (var track in state.clip?.tracks ?? [])
                animator.slotOf(track);
            foreach (var call in state.clip?.events ?? [])
                if (!animator.sceneObject.components.Any(x => call.isHeardBy(x.GetType())))
                    _problems.Add($"{call.node.file}:{call.node.line}: nothing on {animator.sceneObject.path} of {path} has a public method {call.method}");
        }
    }

    private sealed class Collector(List<string> problems) : ILogHandler
    {
        public void write(LogKind kind, string message, string? stackTrace)
        {
            if (kind != LogKind.Info)
                problems.Add(message);
        }
    }
}
