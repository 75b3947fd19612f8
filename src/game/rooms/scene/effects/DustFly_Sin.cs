using System.Numerics;

namespace Velmora.Game.Rooms.Scene.Effects;

/// <summary>Weaving from side to side. It sets out when it is prepared.</summary>
public sealed class DustFly_Sin : DustFly
{
    private const float SIN_VOLUME = 0.15f;
    private const float SIN_SPEED = 0.26f;
    private const float MIN_DISTANCE = 0.5f;
    private const float FORWARD_SPEED = 0.2f;

    private Vector3 _sideways;
    private int _frame;

    private Vector3 ahead => flyDistance > 0.00001f ? Vector3.Normalize(_finishPos - place) : Vector3.Zero;

    public override void prepareFlying(Transform obj, Vector3 startPos, Vector3 finishPos)
    {
        base.prepareFlying(obj, startPos, finishPos);
        (_frame, isMoveByUpdate, _sideways) = (0, true, new Vector3(-ahead.Y, ahead.X, 0));
    }

    public override void singleFrameMove()
    {
        place += ahead * FORWARD_SPEED;
        if (flyDistance < MIN_DISTANCE)
            endFly();
        else
            place += _sideways * (MathF.Cos(_frame++ * SIN_SPEED) * SIN_VOLUME);
    }
}
