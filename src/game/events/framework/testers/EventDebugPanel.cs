namespace Velmora.Game.Events.Framework.Testers;

/// <summary>The frame for the debug screens of live events.</summary>
public sealed class EventDebugPanel : Component
{
    [Field] private SceneObject? _loadingGo;

    /// <summary>That of the scene, also while it is hidden; null for players.</summary>
    public static EventDebugPanel? find() => World.current.find<EventDebugPanel>(includeInactive: true);

    /// <summary>Lets something be seen that lies below the panel. Where that was not open, it stays closed.</summary>
    public static async Task stepAside(Func<Task> scene)
    {
        var panel = find() is { sceneObject.activeSelf: true } open ? open : null;
        panel?.hide();
        try
        {
            await scene();
        }
        finally
        {
            if (exists(panel))
                panel.show();
        }
    }

    public void show() => sceneObject.setActive(true);

    public void hide() => sceneObject.setActive(false);

    public void showLoading() => _loadingGo?.setActive(true);

    public void hideLoading() => _loadingGo?.setActive(false);

    protected override void onCreated() => hideLoading();
}
