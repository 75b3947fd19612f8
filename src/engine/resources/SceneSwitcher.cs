namespace Velmora.Engine;

/// <summary>The one scene that is current, and the way to the next.</summary>
public static class SceneSwitcher
{
    private static readonly Shared<SceneSwitch> _switch = new(static () => new SceneSwitch());

    /// <summary>The name of the current scene: the last part of its path.</summary>
    public static string current => _switch.value.current;

    /// <summary>Raised with the scene's name when it has become active.</summary>
    public static event Action<string>? onLoaded
    {
        add => _switch.value.onLoaded += value;
        remove => _switch.value.onLoaded -= value;
    }

    /// <summary>
    /// Loads a scene by its path beside the running game. With <paramref name="isHeld"/> it waits,
    /// ready, until <see cref="SceneLoading.activate"/>.
    /// </summary>
    public static SceneLoading load(string path, bool isHeld = false) => _switch.value.load(path, isHeld);
}
