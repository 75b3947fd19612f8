using Velmora.Game.App.Scenes;

namespace Velmora.Game.Rooms.Screens.Story.Actions;

/// <summary>Waits until no popup is on screen, the curtains included.</summary>
public sealed class WaitForCalm : StoryAction
{
    internal static bool isCalm => !RoomScreens.popups.isAnyPopupActive() && World.current.find<SceneTransitionScreen>() == null;

    protected override void onEnter() => onFrame();

    protected override void onFrame()
    {
        if (isCalm)
            finish();
    }
}
