using Velmora.Game.App.Session;

namespace Velmora.Game.App.Scenes;

/// <inheritdoc cref="ISceneLoader"/>
public sealed class SceneLoader : Component, ISceneLoader
{
    public const string CURTAINS = "Prefabs/App/SceneTransitionScreen";

    /// <summary>After so many seconds a scene begins although its curtains can't be drawn yet.</summary>
    private const float PICTURES_PATIENCE = 2;

    /// <summary>How often a scene that can't be built is tried again, before the player is let back to where they were.</summary>
    private const int MORE_ATTEMPTS = 2;

    private Scenes _preloadedScene;
    private SceneLoading? _preloading;

    public event Action<Scenes>? onSceneLoaded;

    public Scenes currentScene { get; private set; }

    public void loadScene(Scenes name) => loadScene(name, () => { });

    public void loadScene(Scenes name, Action complete) => loadScene(name, complete, MORE_ATTEMPTS);

    public void preloadScene(Scenes name, Action complete)
    {
        _preloadedScene = name;
        _preloading = SceneSwitcher.load(pathOf(name), isHeld: true);
        run(finish(name, _preloading, complete, MORE_ATTEMPTS));
    }

    public void activatePreloadedScene()
    {
        currentScene = _preloadedScene;
        _preloading?.activate();
    }

    protected override void onCreated() => currentScene = shownScene;

    private static Scenes shownScene =>
        Enum.TryParse<Scenes>(SceneSwitcher.current, out var scene) && Enum.IsDefined(scene) ? scene : Scenes.Lobby;

    private static string pathOf(Scenes name) => "Scenes/" + name;

    private void loadScene(Scenes name, Action complete, int moreAttempts)
    {
        currentScene = name;
        // Let in a moment ago, it may still have to be built, and would come after this one and take its place.
        _preloading?.hold();
        var loading = SceneSwitcher.load(pathOf(name), isHeld: true);
        letInBehindCurtains(loading).forget();
        run(finish(name, loading, complete, moreAttempts));
    }

    /// <summary>
    /// A scene begins covered, so the one before it ends so. Unless the curtains have been seen lately, one half of them would else
    /// come after the other.
    /// </summary>
    private static async Task letInBehindCurtains(SceneLoading loading)
    {
        if (Resources.load<SceneObject>(CURTAINS) is { } curtains)
            await Task.WhenAny(Pictures.bring(curtains), Delay.realSeconds(PICTURES_PATIENCE));
        await SceneTransitionScreen.drawCurtains();
        loading.activate();
    }

    private IEnumerator<Wait> finish(Scenes name, SceneLoading loading, Action complete, int moreAttempts)
    {
        while (!loading.isDone)
        {
            if (loading.finished.IsFaulted)
            {
                // Nobody misses a scene that was only to be ready.
                yield return Wait.until(() => !loading.isHeld);
                if (currentScene != name)
                    yield break;
                if (moreAttempts > 0)
                    loadScene(name, complete, moreAttempts - 1);
                else
                    letBack();
                yield break;
            }
            yield return Wait.frame;
        }
        yield return Wait.picture;
        Garbage.clearAway();
        yield return Wait.picture;
        complete();
        onSceneLoaded?.Invoke(name);
    }

    /// <summary>The scene that the player wanted to leave is still there, behind the curtains.</summary>
    private void letBack()
    {
        currentScene = shownScene;
        GameSession.Instance?.getPopupManager().hidePopup<SceneTransitionScreen>();
    }
}
