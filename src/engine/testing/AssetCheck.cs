namespace Velmora.Engine;

/// <summary>Loads every asset of the game and tells what is missing: a picture, a component, a field, a method, an animation's target or the listener of its event.</summary>
public sealed class AssetCheck
{
    /// <summary>Files that are no assets by themselves. A story is checked on the template that it becomes a part of.</summary>
    private static readonly string[] _foreign = ["styles", nameof(StoryMachine)];

    private readonly List<string> _problems = [];
    private readonly List<Func<Component, string?>> _questions = [];

    /// <summary>Adds a question to ask of every component in every template; the answer is a problem, or null.</summary>
    public void ask<T>(Func<T, string?> question) where T : Component => _questions.Add(component => component is T match ? question(match) : null);

    /// <summary>Checks all assets of a source; the result is one line for each problem.</summary>
    public IReadOnlyList<string> run(World world, IAssetSource source)
    {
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
                checkObjects(path, World.current.buildTemplate(() =>
                {
                    var builder = new ObjectBuilder(ResourceShelf.shared.value);
                    foreach (var _ in builder.build(node.children, null)) { }
                    return builder.roots;
                }));
            else if (Resources.load(path) is SceneObject template)
                checkObjects(path, [template]);
        }
        catch (AssetException e)
        {
            _problems.Add(e.Message);
        }
    }

    private void checkObjects(string path, List<SceneObject> roots)
    {
        foreach (var root in roots)
        {
            foreach (var component in root.getAllInChildren<Component>(true))
            {
                if (component is Animator animator)
                    checkAnimator(path, animator);
                foreach (var question in _questions)
                    if (question(component) is { } problem)
                        _problems.Add($"{path}: {component.sceneObject.path}: {problem}");
            }
        }
    }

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
