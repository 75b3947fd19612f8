using Velmora.Game.App.Scenes;
using Velmora.Game.App.Session;
using Velmora.Game.Events.Framework;

namespace Velmora.Game.Rooms.Screens.Story.Actions;

/// <summary>Waits until the player looks at the room, with no popup before it and no curtains.</summary>
public sealed class WaitForCalm : StoryAction
{
    internal static bool isCalm =>
        GameSession.findService<EventStage>() is { isRoomFree: true } && World.current.find<SceneTransitionScreen>() == null;

    protected override void onEnter() => onFrame();

    protected override void onFrame()
    {
        if (isCalm)
            finish();
    }
}
