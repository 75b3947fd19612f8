using System.Numerics;

namespace Velmora.Spare.Rooms;

/// <summary>Moves a camera like a lever: the faster, the further the finger is from where it began. No room has it today.</summary>
public sealed class RoomPhysicsScrollHandler : Component, IDrag
{
    [Field] private Camera _mainCamera = null!;

    private Vector2 _beginFinger;

    public void onDragBegin(PointerEvent pointer) => _beginFinger = pointer.position;

    public void onDrag(PointerEvent pointer) =>
        _mainCamera.transform.position += Vector3.UnitX * ((pointer.position.X - _beginFinger.X) / -1000);
}
