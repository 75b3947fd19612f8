namespace Velmora.Game.Rooms.Scene.Items;

/// <summary>Passes on how an area is dragged, and that a short tap on it asks to stop.</summary>
public sealed class RoomScrollRectHandler : Component, IDrag, IPointerDown, IPointerUp
{
    private const double LONGEST_TAP = 0.55;

    private double _startClickTime;

    public event Action<PointerEvent>? beginDragAction;

    public event Action<PointerEvent>? draggingAction;

    public event Action<PointerEvent>? endDragAction;

    public event Action? stopDragging;

    public void onDragBegin(PointerEvent pointer) => beginDragAction?.Invoke(pointer);

    public void onDrag(PointerEvent pointer) => draggingAction?.Invoke(pointer);

    public void onDragEnd(PointerEvent pointer) => endDragAction?.Invoke(pointer);

    public void onPointerDown(PointerEvent pointer) => _startClickTime = World.current.clock.time;

    public void onPointerUp(PointerEvent pointer)
    {
        if (World.current.clock.time - _startClickTime < LONGEST_TAP && Math.Abs(pointer.movement.X) < 1)
            stopDragging?.Invoke();
    }
}
