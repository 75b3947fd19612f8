using Velmora.Game.App.Scenes;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.App.Contexts;

/// <summary>Tells the screens which scene is current.</summary>
public sealed class ScenesContext : DataContext
{
    public const string NAME = "scenes";

    private readonly ISceneLoader _sceneLoader;

    public ScenesContext(ISceneLoader sceneLoader)
    {
        _sceneLoader = sceneLoader;
        _sceneLoader.onSceneLoaded += onSceneLoaded;
        unregistered += () => _sceneLoader.onSceneLoaded -= onSceneLoaded;
        update();
    }

    public bool roomScene => getValue<bool>();

    public bool gameScene => getValue<bool>();

    public bool lobbyScene => getValue<bool>();

    public void update()
    {
        setValue(_sceneLoader.currentScene == Scenes.Scenes.RoomScene, nameof(roomScene));
        setValue(false, nameof(gameScene));
        setValue(_sceneLoader.currentScene == Scenes.Scenes.Lobby, nameof(lobbyScene));
    }

    private void onSceneLoaded(Scenes.Scenes scene) => update();
}
