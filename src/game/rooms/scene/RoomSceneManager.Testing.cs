using Velmora.Game.App.Scenes;
using Velmora.Game.App.Session;

namespace Velmora.Game.Rooms.Scene;

/// <summary>The scene for tests that need no room in it: it stays empty, and its curtains open after the login.</summary>
public sealed partial class RoomSceneManager : ITestRunCallback
{
    private bool _isInTest;

    public void runStarted()
    {
    }

    public void runFinished()
    {
    }

    public void testStarted() => _isInTest = true;

    public void testFinished() => _isInTest = false;

    private static IEnumerator<Wait> openCurtains()
    {
        yield return Wait.until(static () => GameSession.Instance!.isAuthProcessComplete);
        RoomServices.popups.getPopup<SceneTransitionScreen>(true)?.sceneObject.setActive(false);
    }
}
