namespace Velmora.Game.App.Scenes;

/// <summary>Switches between the scenes of the game.</summary>
public interface ISceneLoader
{
    /// <summary>Raised when a load has finished, after its own callback.</summary>
    event Action<Scenes> onSceneLoaded;

    void loadScene(Scenes name);

    void loadScene(Scenes name, Action complete);

    /// <summary>Loads a scene but holds it back until <see cref="activatePreloadedScene"/>.</summary>
    void preloadScene(Scenes name, Action complete);

    void activatePreloadedScene();

    /// <summary>The scene that is shown or on its way.</summary>
    Scenes currentScene { get; }
}
