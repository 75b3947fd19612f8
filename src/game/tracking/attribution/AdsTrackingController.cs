using Velmora.Game.App.Scenes;

namespace Velmora.Game.Tracking.Attribution;

/// <summary>
/// Stands where a platform asks the player whether they may be tracked. A desktop doesn't, so it only leads on to the lobby.
/// </summary>
public sealed class AdsTrackingController : Component
{
    /// <summary>The screen that would explain the question.</summary>
    [Field] public SceneObject? explanation;

    protected override void onFirstFrame()
    {
        Log.info("App Tracking Transparency status not checked, because the platform is not iOS.");
        if (SceneSwitcher.current == nameof(Scenes.Lobby))
            sceneObject.destroy();
        else
            SceneSwitcher.load("Scenes/" + nameof(Scenes.Lobby));
    }
}
