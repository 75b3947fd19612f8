using Velmora.Engine;

namespace Velmora.Game.App.Scenes;

/// <inheritdoc cref="ISceneLoader"/>
public sealed class SceneLoader : Component, ISceneLoader
{
    private const string CURTAINS = "Prefabs/Popups/SceneTransitionScreen";

    /// <summary>After so many seconds a scene begins although its curtains can't be drawn yet.</summary>
    private const float PICTURES_PATIENCE = 2;

    private Scenes _preloadedScene;
    private SceneLoading? _preloading;

    public event Action<Scenes>? onSceneLoaded;

    public Scenes currentScene { get; private set; }

    public void loadScene(Scenes name) => loadScene(name, () => { });

    public void loadScene(Scenes name, Action complete)
    {
        currentScene = name;
        var loading = SceneSwitcher.load(pathOf(name), isHeld: true);
        letInBehindCurtains(loading).forget();
        run(finish(name, loading, complete));
    }

    public void preloadScene(Scenes name, Action complete)
    {
        _preloadedScene = name;
        _preloading = SceneSwitcher.load(pathOf(name), isHeld: true);
        run(finish(name, _preloading, complete));
    }

    public void activatePreloadedScene()
    {
        currentScene = _preloadedScene;
        _preloading?.activate();
    }

    protected override void onCreated() =>
        currentScene = Enum.TryParse<Scenes>(SceneSwitcher.current, out var scene) && Enum.IsDefined(scene) ? scene : Scenes.Lobby;

    private static string pathOf(Scenes name) => "Scenes/" + name;

    /// <summary>A scene begins covered. Unless the curtains have been seen lately, one half of them would else come after the other.</summary>
    private static async Task letInBehindCurtains(SceneLoading loading)
    {
        if (Resources.load<SceneObject>(CURTAINS) is { } curtains)
            await Task.WhenAny(Pictures.bring(curtains), Delay.realSeconds(PICTURES_PATIENCE));
        loading.activate();
    }

    private IEnumerator<Wait> finish(Scenes name, SceneLoading loading, Action complete)
    {
        while (!loading.isDone)
        {
            if (loading.finished.IsFaulted)
                yield break;
            yield return Wait.frame;
        }
        yield return Wait.frame;
        // What the old scene held would otherwise be cleared away in the middle of the new one's entrance.
        GC.Collect(2, GCCollectionMode.Optimized, blocking: false);
        yield return Wait.frame;
        complete();
        onSceneLoaded?.Invoke(name);
    }
}
