namespace Velmora.Game.App.Scenes;

/// <summary>Lets a feature wait for a scene.</summary>
public interface ISceneAwaiter
{
    /// <summary>Calls back at once when the scene is current, else once, when it has been loaded.</summary>
    void awaitScene(Scenes scene, Action complete);
}
