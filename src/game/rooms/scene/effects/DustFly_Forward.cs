namespace Velmora.Game.Rooms.Scene.Effects;

/// <summary>Straight and even.</summary>
public sealed class DustFly_Forward : DustFly
{
    private const float SPEED_TO_FLY_ONE_UNIT = 6.5f;

    public override void start() => flyStraight(SPEED_TO_FLY_ONE_UNIT, Ease.Linear);
}
