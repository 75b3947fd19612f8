using System.Numerics;

namespace Velmora.Game.Match3.View.Effects;

/// <summary>A rocket on its way over the field. It points up when it isn't turned.</summary>
public sealed class RocketFlight : FlyingEffect
{
    private const float START_SCALE = 0.7f;
    private const float GROW_TIME = 0.08f;

    private EffectCreationHelper _creator = null!;

    /// <summary>Flies to a place, and ends there in a flash.</summary>
    public void launch(EffectCreationHelper creator, Vector3 from, Vector3 to, float angle)
    {
        _creator = creator;
        transform.localPosition = from;
        transform.angle = angle;
        transform.localScale = new Vector3(START_SCALE, START_SCALE, 1);
        begin();
        transform.tweenScale(1, GROW_TIME);
        transform.tweenLocalPosition(to, RocketDestroyEffect.ROCKET_SPEED).atSpeed().ease(Ease.Linear).onComplete(onArrived);
    }

    // It is kept for the next level, which has another field.
    protected override void onDisabled() => _creator = null!;

    protected override void arrive()
    {
        _creator.play(EffectNames.ROCKET_MEET_OBSTACLE_NAME, transform.localPosition, transform.angle);
        base.arrive();
    }
}
