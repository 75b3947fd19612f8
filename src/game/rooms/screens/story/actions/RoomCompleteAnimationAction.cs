using Velmora.Game.Rooms.Scene;

namespace Velmora.Game.Rooms.Screens.Story.Actions;

/// <summary>Plays the celebration of the finished room. A room without one goes on at once.</summary>
public sealed class RoomCompleteAnimationAction : StoryAction
{
    protected override void onEnter()
    {
        if (machine.sceneObject.child(RoomPrefab.ROOM_COMPLETE_ANIMATION_KEY)?.get<RoomCompletionAnimationComponent>() is not { } animation)
        {
            finish();
            return;
        }
        animation.onRoomAnimationCompleted += finish;
        afterwards(() => animation.onRoomAnimationCompleted = (animation.onRoomAnimationCompleted - finish)!);
        animation.sceneObject.setActive(true);
    }
}
