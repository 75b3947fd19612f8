namespace Velmora.Game.App.Scenes;

/// <inheritdoc cref="ISceneAwaiter"/>
public sealed class SceneAwaiter : ISceneAwaiter
{
    private readonly ISceneLoader _sceneLoader;
    private readonly Dictionary<Scenes, List<Action>> _actions = Enum.GetValues<Scenes>()
        .ToDictionary(static x => x, static _ => new List<Action>());

    public SceneAwaiter(ISceneLoader sceneLoader)
    {
        _sceneLoader = sceneLoader;
        _sceneLoader.onSceneLoaded += onSceneLoaded;
    }

    public void awaitScene(Scenes scene, Action complete)
    {
        if (scene == _sceneLoader.currentScene)
            complete();
        else
            _actions[scene].Add(complete);
    }

    public Task awaitSceneAsync(Scenes scene)
    {
        var source = new TaskCompletionSource();
        awaitScene(scene, () => source.TrySetResult());
        return source.Task;
    }

    private void onSceneLoaded(Scenes scene)
    {
        var actions = _actions[scene].ToArray();
        _actions[scene].Clear();
        foreach (var action in actions)
            action();
    }
}
