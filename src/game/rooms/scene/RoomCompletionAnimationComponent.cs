namespace Velmora.Game.Rooms.Scene;

/// <summary>Tells when the celebration of a finished room is over.</summary>
public sealed class RoomCompletionAnimationComponent : Component
{
    public Action onRoomAnimationCompleted { get; set; } = delegate { };

    public void onCompleted()
    {
        sceneObject.setActive(false);
        onRoomAnimationCompleted?.Invoke();
    }
}
