/*
 * Switches the panel's own object on and off, and with it an optional loading sign that is hidden
 * when the panel is created.
 */
namespace Velmora.Game.Debug.Shells;

/// <summary>The frame for the debug screens of live events.</summary>
public sealed class EventDebugPanel : Component
{
    [Field] private SceneObject? _loadingGo;

    public void show() => sceneObject.setActive(true);

    public void hide() => sceneObject.setActive(false);

    public void showLoading() => _loadingGo?.setActive(true);

    public void hideLoading() => _loadingGo?.setActive(false);

    protected override void onCreated() => hideLoading();
}
