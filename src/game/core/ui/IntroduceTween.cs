/*
 * Drops the element's scale to zero and tweens it back to the X scale it had at the call.
 */
using System.Numerics;

namespace Velmora.Game.Core.Ui;

/// <summary>Grows an element from nothing to its size.</summary>
public sealed class IntroduceTween : BaseUITween
{
    [Field] private float _duration = 0.3f;
    [Field] private Ease _ease = Ease.OutBack;

    public override void playTween(Transform rectTransform, Action? complete, float duration)
    {
        // Has to be read before the scale is zeroed, or the tween would end at nothing.
        var size = rectTransform.localScale.X;
        rectTransform.localScale = Vector3.Zero;
        rectTransform.tweenScale(size, duration == OWN_DURATION ? _duration : duration).ease(_ease).onComplete(() => complete?.Invoke());
    }
}
