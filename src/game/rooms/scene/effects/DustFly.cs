using System.Numerics;
using Velmora.Game.Core.Tasks;

namespace Velmora.Game.Rooms.Scene.Effects;

/// <inheritdoc cref="IDustFly"/>
public abstract class DustFly : IDustFly
{
    protected const float Z_POSITION = 100;

    protected Transform _movingObject = null!;
    protected Vector3 _finishPos;

    public Action? endFlyCallback { get; set; }

    public bool isMoveByUpdate { get; protected set; }

    protected Vector3 place
    {
        get => _movingObject.localPosition;
        set => _movingObject.localPosition = value;
    }

    protected float flyDistance => Vector2.Distance(place.AsVector2(), _finishPos.AsVector2());

    public virtual void prepareFlying(Transform obj, Vector3 startPos, Vector3 finishPos)
    {
        (_movingObject, _finishPos, isMoveByUpdate) = (obj, finishPos with { Z = Z_POSITION }, false);
        place = startPos with { Z = Z_POSITION };
    }

    public virtual void singleFrameMove()
    {
    }

    public virtual void setup(params object[] arguments)
    {
    }

    public virtual void start()
    {
    }

    protected void flyStraight(float speed, Ease ease) =>
        _movingObject.tweenLocalPosition(_finishPos, flyDistance / speed).ease(ease).onComplete(endFly);

    protected void flyInCurve(Vector3 firstHelpPoint, Vector3 secondHelpPoint, float speed)
    {
        var path = new Bezier { firstHelpPoint = firstHelpPoint, secondHelpPoint = secondHelpPoint }.getPath(place, _finishPos,
            DustFlyHelper.PATH_COUNT);
        path[^1] = _finishPos;
        _movingObject.tweenLocalPath(path, speed).atSpeed().ease(Ease.Linear).onComplete(endFly);
    }

    protected void endFly()
    {
        Tween.killAll(_movingObject);
        isMoveByUpdate = false;
        endFlyCallback?.Invoke();
    }
}
