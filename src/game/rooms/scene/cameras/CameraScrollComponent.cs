using System.Numerics;

namespace Velmora.Game.Rooms.Scene.Cameras;

/// <summary>Lets the player drag the room, which glides on after it is let go.</summary>
public sealed class CameraScrollComponent : Component
{
    [Field] public float deceleration = 25;
    [Field] public float elasticityCoef = 10;
    [Field] public float timeToReturnEdge = 0.3f;

    private ScrollRules _scrollRules = new();
    private Camera _camera = null!;
    private IMoveRestrictionsHandler _moveRestrictions = null!;
    private bool _isDragging;
    private Vector2 _previousMousePos;
    private Vector2 _speed;
    private Tween _return;

    private Vector2 position => transform.position.AsVector2();

    /// <summary>Where the camera would stand if it had to stay within the bounds.</summary>
    private Vector2 clamped
    {
        get
        {
            var play = Vector2.Abs(_scrollRules.bounds.size - _camera.worldRect.size) / 2;
            return Vector2.Clamp(position, _scrollRules.bounds.center - play, _scrollRules.bounds.center + play);
        }
    }

    public void init(ScrollRules rules)
    {
        _scrollRules = rules;
        rules.isWorking = true;
        clampCameraPosition();
    }

    /// <summary>Takes effect at the end of the frame.</summary>
    public void setScrollEnabled(bool newStatus)
    {
        if (isActiveAndEnabled)
            run(switchLater(newStatus));
    }

    public void dropSpeed()
    {
        _return.kill();
        (_speed, _isDragging) = (default, false);
    }

    public void clampCameraPosition() => placeAt(clamped);

    public void setCameraPosition(float newX, float newY) => placeAt(new Vector2(newX, newY));

    public void changeCameraPosition(float addX, float addY) => placeAt(position + new Vector2(addX, addY));

    protected override void onCreated()
    {
        _camera = get<Camera>()!;
        _moveRestrictions = new MoveRestrictionsHandler(transform);
    }

    protected override void onEnabled()
    {
        dropSpeed();
        Fingers.current.onDown += onFingerDown;
        Fingers.current.onUp += onFingerUp;
    }

    protected override void onDisabled()
    {
        Fingers.current.onDown -= onFingerDown;
        Fingers.current.onUp -= onFingerUp;
    }

    protected override void onFrame()
    {
        if (!_scrollRules.isWorking)
            return;
        if (_isDragging && Fingers.current.list is [var finger])
            drag(finger.position);
        if (_speed != default)
            glide(World.current.clock.deltaTime);
    }

    private IEnumerator<Wait> switchLater(bool isWorking)
    {
        yield return Wait.endOfFrame;
        _scrollRules.isWorking = isWorking;
        if (!isWorking)
            dropSpeed();
    }

    private void placeAt(Vector2 place)
    {
        if (_scrollRules.isWorking)
            transform.position =
                new Vector3(_scrollRules.scrollX ? place.X : position.X, _scrollRules.scrollY ? place.Y : position.Y, transform.position.Z);
    }

    /// <summary>A touch during a move of the game's would, as a tap, put the camera back to where that move had been.</summary>
    private void onFingerDown(Finger finger)
    {
        if (!_scrollRules.isWorking || finger.startedOverInterface || Fingers.current.list.Count != 1
            || get<CameraActions>() is { isMoving: true })
            return;
        dropSpeed();
        _moveRestrictions.start();
        (_isDragging, _previousMousePos) = (true, finger.position);
    }

    private void onFingerUp(Finger finger)
    {
        if (!_isDragging)
            return;
        _isDragging = false;
        _moveRestrictions.calculateMoveDelta();
        _moveRestrictions.end();
        if (Vector2.DistanceSquared(clamped, position) > 1e-6f)
            _return = Tween.value(new Vector3(position, 0), new Vector3(clamped, 0), timeToReturnEdge, place => placeAt(place.AsVector2()))
                .on(transform);
        else if (!finger.isOverInterface && World.current.clock.deltaTime > 0)
            _speed = wayTo(finger.position) / World.current.clock.deltaTime;
    }

    private Vector2 wayTo(Vector2 screenPoint) => _camera.screenToWorld(_previousMousePos) - _camera.screenToWorld(screenPoint);

    private void drag(Vector2 screenPoint)
    {
        var resistance = Vector2.One + elasticityCoef * Vector2.Abs(position - clamped);
        placeAt(position + wayTo(screenPoint) / resistance);
        if (!_scrollRules.stretchOn)
            clampCameraPosition();
        _previousMousePos = screenPoint;
    }

    private void glide(float seconds)
    {
        placeAt(position + _speed * seconds);
        clampCameraPosition();
        _speed *= Math.Max(0, 1 - deceleration * seconds / _speed.Length());
    }
}
