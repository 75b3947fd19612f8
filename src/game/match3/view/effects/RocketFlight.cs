using System.Numerics;
using Velmora.Engine;

namespace Velmora.Game.Match3.View.Effects;

/// <summary>A rocket on its way over the field. It points up when it isn't turned.</summary>
public sealed class RocketFlight : Component
{
    /// <summary>World units a second.</summary>
    private const float ROCKET_SPEED = 22;

    [Field] private SceneObject _flame = null!;

    private bool _endsInside;

    /// <summary>Flies to a place; what stops it there is seen in a flash.</summary>
    public void launch(Vector3 from, Vector3 to, bool endsInside)
    {
        _endsInside = endsInside;
        transform.localPosition = from;
        var way = to - from;
        transform.angle = MathF.Atan2(way.Y, way.X) * 180 / MathF.PI - 90;
        transform.localScale = new Vector3(0.7f, 0.7f, 1);
        _flame.setActive(true);
        sceneObject.setActive(true);
        transform.tweenScale(1, 0.08f);
        transform.tweenLocalPosition(to, ROCKET_SPEED).atSpeed().ease(Ease.Linear).onComplete(arrive);
    }

    private void arrive()
    {
        var effect = get<GameFieldEffect>()!;
        if (_endsInside)
            effect.home.pool.play("rocket_meets_obstacle_effect", transform.localPosition, transform.angle);
        effect.release();
    }
}
