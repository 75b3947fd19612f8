namespace Velmora.Game.Debug.Meters;

/// <summary>The switch of the meter that is drawn over the whole game. It stays as it is set, also over a restart.</summary>
public static class PerformanceOverlay
{
    public const string OBJECT_NAME = "PerformanceOverlay";

    private const string SETTING = "PerformanceOverlayEnabled";

    public static bool isActive => World.current.settings.getInt(SETTING) == 1;

    public static void setActive(bool isOn)
    {
        World.current.settings.setInt(SETTING, isOn ? 1 : 0);
        var overlay = World.current.find(OBJECT_NAME);
        if (!isOn)
            overlay?.destroy();
        else if (overlay == null && Resources.load<SceneObject>("Prefabs/Debug/" + OBJECT_NAME)?.copy() is { } created)
            (created.name, created.survivesSceneChange) = (OBJECT_NAME, true);
    }
}
