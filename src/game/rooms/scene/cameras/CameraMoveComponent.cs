using System.Numerics;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Rooms.Scene.Cameras;

/// <summary>Moves the camera sideways, and never so far that it looks past the room, whatever size the window takes meanwhile.</summary>
public sealed class CameraMoveComponent : Component
{
    public const float MOVE_TO_ASSET_SPEED = 5;

    private const float NO_WAY = 0.01f;

    private ScrollRules? _rules;
    private float _flyTime;

    public enum CameraMoveType
    {
        OPEN_BOX = 0,
        FAIRY_DUST = 1,
        CHANGE_ITEM_VARIANCE = 2,

        /// <summary>A move of the story, which says how long it takes.</summary>
        CAMERA_FSM_ACTION = 3,
    }

    /// <summary>Raised at the end of every move.</summary>
    public event Action? moveEnded;

    /// <summary>Raised after that, where the move asked for it.</summary>
    public event Action<CameraMoveType>? cameraMoveToDestinationFinished;

    private float leftEdgePoint => (_rules?.bounds.min.X ?? 0) + RoomMoveHelper.screenHorizontalDistance / 2;

    private float rightEdgePoint => (_rules?.bounds.max.X ?? 0) - RoomMoveHelper.screenHorizontalDistance / 2;

    public void init(ScrollRules rules)
    {
        _rules = rules;
        transform.localPosition = new Vector3(clamp(0), 0, 0);
    }

    public void moveTo(Vector3 destination, CameraMoveType moveType, bool useFinishCallback)
    {
        if (isActiveAndEnabled)
            run(move(destination.X, moveType, useFinishCallback));
    }

    public void moveTo(Directions direction, float time, bool useFinishCallback)
    {
        if (direction is not (Directions.LEFT or Directions.RIGHT))
            Log.error("[CameraMoveComponent] Unsupported direction : " + direction);
        _flyTime = time;
        var x = direction == Directions.LEFT ? float.MinValue : direction == Directions.RIGHT ? float.MaxValue : 0;
        moveTo(Vector3.UnitX * x, CameraMoveType.CAMERA_FSM_ACTION, useFinishCallback);
    }

    public void moveTo(float value, float time, bool useFinishCallback)
    {
        _flyTime = time;
        moveTo(Vector3.UnitX * float.Lerp(leftEdgePoint, rightEdgePoint, Math.Clamp(value, 0, 1)),
            CameraMoveType.CAMERA_FSM_ACTION, useFinishCallback);
    }

    public void stopMoving() => moveTo(transform.position, CameraMoveType.CHANGE_ITEM_VARIANCE, true);

    protected override void onEnabled()
    {
        Screen.onResized += stayInside;
        stayInside();
    }

    protected override void onDisabled() => Screen.onResized -= stayInside;

    /// <summary>In a room that is narrower than the view, the right edge wins.</summary>
    private float clamp(float x) => Math.Min(Math.Max(x, leftEdgePoint), rightEdgePoint);

    private void stayInside()
    {
        if (_rules != null && get<CameraZoomComponent>() is not { isZoomedOut: true })
            placeAt(transform.localPosition.X);
    }

    private void placeAt(float x) => transform.localPosition = transform.localPosition with { X = clamp(x) };

    private IEnumerator<Wait> move(float x, CameraMoveType moveType, bool useFinishCallback)
    {
        yield return Wait.endOfFrame;
        Tween.killAll(transform);
        var from = transform.localPosition.X;
        var distance = Math.Abs(clamp(x) - from);
        if (distance <= NO_WAY)
        {
            end();
            yield break;
        }
        var (seconds, ease) = paceOf(moveType, distance);
        Tween.value(0, 1, seconds, share => placeAt(float.Lerp(from, clamp(x), share))).on(transform).ease(ease).onComplete(end);

        void end()
        {
            moveEnded?.Invoke();
            if (useFinishCallback)
                cameraMoveToDestinationFinished?.Invoke(moveType);
        }
    }

    private (float seconds, Ease ease) paceOf(CameraMoveType moveType, float distance)
    {
        if (moveType is not (CameraMoveType.OPEN_BOX or CameraMoveType.FAIRY_DUST))
            return (moveType == CameraMoveType.CAMERA_FSM_ACTION ? _flyTime : distance / MOVE_TO_ASSET_SPEED, Ease.OutQuad);
        RoomMoveHelper.countFlyTime(distance, moveType);
        return (RoomMoveHelper.MoveTime, RoomMoveHelper.getEaseType(moveType));
    }
}
