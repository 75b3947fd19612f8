using System.Numerics;

namespace Velmora.Game.Core.Ui;

/// <summary>Moves an interface element along a curve that two points bend.</summary>
public sealed class UICurveAnimationComponent : Component
{
    /// <summary>Null while the element rests.</summary>
    public Tween? currentTween { get; private set; }

    public Vector2 startPosition { get; private set; }

    public Vector2 endPosition { get; private set; }

    public Vector2 controlPoint1 { get; private set; }

    public Vector2 controlPoint2 { get; private set; }

    /// <param name="endPos">Where it goes.</param>
    /// <param name="control1">Bends the beginning.</param>
    /// <param name="control2">Bends the end.</param>
    /// <param name="duration">Seconds, or the share of the way that it makes in one.</param>
    /// <param name="speedBased">Whether the duration is a speed.</param>
    /// <param name="ease">How it gathers and loses speed.</param>
    public void startMoving(Vector2 endPos, Vector2 control1, Vector2 control2, float duration, bool speedBased, Ease ease)
    {
        stopMoving();
        startPosition = transform.anchoredPosition;
        (endPosition, controlPoint1, controlPoint2) = (endPos, control1, control2);
        var tween = Tween.value(0f, 1f, duration, t => transform.anchoredPosition = evaluateBezier(t))
            .ease(ease).on(this).onKill(() => currentTween = null);
        currentTween = speedBased ? tween.atSpeed() : tween;
    }

    public void stopMoving()
    {
        currentTween?.kill();
        currentTween = null;
    }

    public Vector2 evaluateBezier(float t)
    {
        var rest = 1 - t;
        return rest * rest * rest * startPosition + 3 * rest * rest * t * controlPoint1
            + 3 * rest * t * t * controlPoint2 + t * t * t * endPosition;
    }

    protected override void onDisabled() => stopMoving();
}
