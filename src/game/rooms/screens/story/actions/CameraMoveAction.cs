using Velmora.Game.Rooms.Scene.Cameras;

namespace Velmora.Game.Rooms.Screens.Story.Actions;

/// <summary>Moves the room's camera, and finishes when it stands. Without a camera the story goes on at once.</summary>
public abstract class CameraMoveAction : StoryAction
{
    [Field] protected float time = 1;

    protected abstract void move(CameraActions camera);

    protected sealed override void onEnter()
    {
        if (RoomScreens.camera is not { } camera)
        {
            finish();
            return;
        }
        move(camera);
        var arrived = new TaskCompletionSource();
        camera.ensureMoveEnded(arrived.SetResult);
        finishAfter(arrived.Task);
    }
}
