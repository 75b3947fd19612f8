namespace Velmora.Spare.Rooms;

/// <summary>
/// Another way to drag a room: by an area of the interface, with soft edges. It waits for its edges. No room has it
/// today.
/// </summary>
public sealed class RoomMoveDragComponent : Component
{
    private const float EDGE_SLOW_DISTANCE = 1.5f;
    private const float MIN_ALLOW_SPEED = 0.003f;
    private const float SPEED_SLOW_COEF = 0.95f;
    private const float TIME_TO_SLOW = 10;
    private const double LONGEST_REST = 0.1;

    [Field] private RoomScrollRectHandler _scrollRectHandler = null!;
    [Field] private Transform _cameraTransform = null!;

    private float _leftEdgePoint;
    private float _rightEdgePoint;

    /// <summary>Units a frame, to the left.</summary>
    private float _dragSpeed;

    private bool _isDragging;
    private double _movedAt;

    public bool isBlockDragging { get; private set; } = true;

    private float beyondEdge =>
        _cameraTransform.localPosition.X - Math.Max(_leftEdgePoint, Math.Min(_cameraTransform.localPosition.X, _rightEdgePoint));

    public void getEdgePoints(float left, float right) => (_leftEdgePoint, _rightEdgePoint, isBlockDragging) = (left, right, false);

    public void KillAll()
    {
        stopDragging();
        Tween.killAll(_cameraTransform);
    }

    public float securePositionOnEdge(float currValue) =>
        Math.Min(Math.Max(currValue, _leftEdgePoint - EDGE_SLOW_DISTANCE), _rightEdgePoint + EDGE_SLOW_DISTANCE);

    public void checkTweenIfNotOnEdge()
    {
        if (beyondEdge != 0)
            Tween.killAll(_cameraTransform);
    }

    public void slowDownDragSpeed() =>
        _dragSpeed = Math.Abs(_dragSpeed * SPEED_SLOW_COEF) < MIN_ALLOW_SPEED ? 0 : _dragSpeed * SPEED_SLOW_COEF;

    protected override void onEnabled()
    {
        _scrollRectHandler.beginDragAction += beginDrag;
        _scrollRectHandler.draggingAction += drag;
        _scrollRectHandler.endDragAction += endDrag;
        _scrollRectHandler.stopDragging += stopDragging;
    }

    protected override void onDisabled()
    {
        _scrollRectHandler.beginDragAction -= beginDrag;
        _scrollRectHandler.draggingAction -= drag;
        _scrollRectHandler.endDragAction -= endDrag;
        _scrollRectHandler.stopDragging -= stopDragging;
    }

    protected override void onFrame()
    {
        if (isBlockDragging)
            return;
        if (beyondEdge != 0)
            _dragSpeed = beyondEdge / TIME_TO_SLOW;
        if (_dragSpeed == 0 || _isDragging)
            return;
        slowDownDragSpeed();
        moveCamera();
    }

    private void beginDrag(PointerEvent pointer) => _isDragging = !isBlockDragging;

    private void drag(PointerEvent pointer)
    {
        if (isBlockDragging || pointer.movement.X == 0)
            return;
        (_isDragging, _dragSpeed, _movedAt) = (true, speedOf(pointer), World.current.clock.time);
        moveCamera();
    }

    /// <summary>It glides on as fast as it was dragged last. A finger that has rested before it left means to stop.</summary>
    private void endDrag(PointerEvent pointer)
    {
        _isDragging = false;
        if (World.current.clock.time - _movedAt > LONGEST_REST)
            _dragSpeed = 0;
    }

    private void stopDragging() => _dragSpeed = 0;

    private float speedOf(PointerEvent pointer) =>
        pointer.movement.X * 2 * _cameraTransform.sceneObject.get<Camera>()!.orthographicSize / Screen.height;

    private void moveCamera() =>
        _cameraTransform.localPosition =
            _cameraTransform.localPosition with { X = securePositionOnEdge(_cameraTransform.localPosition.X - _dragSpeed) };
}
