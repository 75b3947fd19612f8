using System.Numerics;

namespace Velmora.Game.Rooms.Scene.Effects;

/// <summary>
/// In waves along the middle of the room while it is far, then straight; to a place
/// nearby, in a loop. It sets out when it is prepared.
/// </summary>
public sealed class DustFly_Complex : DustFly
{
    private const float SPEED_TO_FLY_ONE_UNIT = 6.5f;
    private const float DISTANCE_TO_START_CENTER_MOVING = 4;
    private const float DISTANCE_TO_START_BEZIER_MOVING = 1;
    private const float TIME_HALF_SIN = 0.1f;
    private const float HALF_SIN_VOLUME = 0.8f;

    private int _frameCount;

    public override void prepareFlying(Transform obj, Vector3 startPos, Vector3 finishPos)
    {
        base.prepareFlying(obj, startPos, finishPos);
        isMoveByUpdate = flyDistance >= DISTANCE_TO_START_BEZIER_MOVING;
        if (isMoveByUpdate)
            obj.tweenLocalPosition(_finishPos, Math.Abs(_finishPos.X - place.X) / SPEED_TO_FLY_ONE_UNIT).only(Axes.X).ease(Ease.Linear);
        else
            flyInCurve(DustFlyHelper.setupFirstHelpPoint_ByIndent(place, _finishPos, Z_POSITION, 6),
                DustFlyHelper.setupSecondHelpPoint_ByIndent(place, _finishPos, Z_POSITION, 4), SPEED_TO_FLY_ONE_UNIT);
    }

    public override void singleFrameMove()
    {
        // Above or below a place at the edge of the room, the waves would never come near enough.
        if (flyDistance > DISTANCE_TO_START_CENTER_MOVING && Tween.isTweened(_movingObject))
        {
            var y = Math.Abs(place.Y) > HALF_SIN_VOLUME
                ? place.Y - Math.Sign(place.Y) * 0.2f
                : MathF.Cos(_frameCount * TIME_HALF_SIN) * HALF_SIN_VOLUME;
            place = place with { Y = y };
            _frameCount++;
            return;
        }
        Tween.killAll(_movingObject);
        isMoveByUpdate = false;
        flyStraight(SPEED_TO_FLY_ONE_UNIT, Ease.Linear);
    }
}
