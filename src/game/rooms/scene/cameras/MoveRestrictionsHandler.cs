using System.Numerics;

namespace Velmora.Game.Rooms.Scene.Cameras;

/// <inheritdoc cref="IMoveRestrictionsHandler"/>
public sealed class MoveRestrictionsHandler(Transform moveTransform) : IMoveRestrictionsHandler
{
    /// <summary>The square of a distance.</summary>
    private const float _minMoveDistanceThreshold = 0.015f;

    private Vector3? _startMovePos;
    private float _moveDistanceDelta;
    private double _timeSinceStartMoving;

    /// <summary>How long the last touch lasted.</summary>
    public float moveTimerDelta { get; private set; }

    public bool NeedRestrictPosiion => _moveDistanceDelta < _minMoveDistanceThreshold;

    public void start() => (_startMovePos, _timeSinceStartMoving) = (moveTransform.position, World.current.clock.time);

    public void end()
    {
        calculateTimeDelta();
        if (NeedRestrictPosiion)
            resetMovement();
    }

    public void calculateMoveDelta()
    {
        if (_startMovePos is { } from)
            _moveDistanceDelta = Vector3.DistanceSquared(moveTransform.position, from);
    }

    public void calculateTimeDelta() => moveTimerDelta = (float)(World.current.clock.time - _timeSinceStartMoving);

    public void resetMovement() => moveTransform.position = _startMovePos ?? moveTransform.position;
}
