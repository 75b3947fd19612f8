using System.Numerics;
using Velmora.Engine;

namespace Velmora.Game.Match3.View.Flights;

/// <summary>A picture that flies over the screen, with a trail of light.</summary>
public sealed class FlyItem : Component
{
    private const int SMOOTHNESS = 20;

    [Field] private SpriteRenderer _renderer = null!;
    [Field] private ParticleEffect _trail = null!;

    private Action<FlyItem>? _onArrived;

    /// <summary>Sets out through a bend after a delay, in which it is seen to get ready; the speed is in world units a second.</summary>
    public void fly(Sprite? sprite, Vector3 from, Vector3 past, Vector3 to, float speed, AnimationParameters look, Color light, float delay, Action<FlyItem> onArrived)
    {
        begin(sprite, from, light, onArrived);
        Vector3[] way = [past, past, to];
        var seconds = new TweenPath(from, way, PathKind.Bezier, SMOOTHNESS).length / speed;
        transform.tweenScale(2, seconds).ease(look.flyingTargetsScale.animationCurve).delay(delay);
        transform.tweenPath(way, seconds, PathKind.Bezier, SMOOTHNESS).ease(look.flyingTargetsSpeed.animationCurve).delay(delay).onComplete(arrive);
    }

    /// <summary>A large thing turns upright and swells before it sets out, and is small when it arrives.</summary>
    public void showAndFly(Sprite? sprite, Vector3 from, Vector3 past, Vector3 to, float speed, float turn, float scaleAtEnd, Action<FlyItem> onArrived)
    {
        const float turning = 0.4f;
        const float swelling = 0.2f;
        begin(sprite, from, Color.white, onArrived);
        if (turn != 0)
            transform.tweenAngle(turn, turning).ease(Ease.InOutCubic);
        var start = turn != 0 ? turning : 0;
        transform.tweenScale(1.2f, swelling).delay(start).ease(Ease.OutBack);
        transform.tweenScale(1, swelling).delay(start + swelling);
        start += 2 * swelling;
        var seconds = Vector3.Distance(from, to) / speed;
        transform.tweenScale(scaleAtEnd, seconds / 2).delay(start + seconds / 2).ease(Ease.InOutSine);
        transform.tweenPath([past, past, to], seconds, PathKind.Bezier, SMOOTHNESS).ease(Ease.InQuad).delay(start).onComplete(arrive);
    }

    /// <summary>Is there at once.</summary>
    public void complete()
    {
        if (_onArrived != null)
            arrive();
    }

    protected override void onDisabled() => Tween.killAll(transform);

    private void begin(Sprite? sprite, Vector3 from, Color light, Action<FlyItem> onArrived)
    {
        _onArrived = onArrived;
        _renderer.sprite = sprite;
        _trail.startColor = light;
        transform.position = from;
        transform.localScale = Vector3.One;
        transform.angle = 0;
        sceneObject.setActive(true);
    }

    private void arrive()
    {
        var onArrived = _onArrived!;
        _onArrived = null;
        onArrived(this);
    }
}
