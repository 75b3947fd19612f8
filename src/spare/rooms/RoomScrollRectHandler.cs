namespace Velmora.Spare.Rooms;

/// <summary>Passes on how an area is dragged, and that a short tap on it asks to stop.</summary>
public sealed class RoomScrollRectHandler : Component, IDrag, IPointerDown, IPointerUp
{
    private const double LONGEST_TAP = 0.55;

    private double _startClickTime;
    private bool _isDragged;

    public event Action<PointerEvent>? beginDragAction;

    public event Action<PointerEvent>? draggingAction;

    public event Action<PointerEvent>? endDragAction;

    public event Action? stopDragging;

    public void onDragBegin(PointerEvent pointer)
    {
        _isDragged = true;
        beginDragAction?.Invoke(pointer);
    }

    public void onDrag(PointerEvent pointer) => draggingAction?.Invoke(pointer);

    public void onDragEnd(PointerEvent pointer) => endDragAction?.Invoke(pointer);

    public void onPointerDown(PointerEvent pointer) => (_startClickTime, _isDragged) = (World.current.clock.time, false);

    /// <summary>A mouse is released where it was moved to last, so a flick is told from a tap by all of its way.</summary>
    public void onPointerUp(PointerEvent pointer)
    {
        if (World.current.clock.time - _startClickTime < LONGEST_TAP && !_isDragged)
            stopDragging?.Invoke();
    }
}
