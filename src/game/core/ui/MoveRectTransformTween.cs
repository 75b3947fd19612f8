/*
 * Tweens the anchored position by a fixed offset from where it stands at the call, so playing it
 * again after the end moves the element on by the same distance.
 */
using System.Numerics;

namespace Velmora.Game.Core.Ui;

/// <summary>Moves an element some way from where it is.</summary>
public sealed class MoveRectTransformTween : BaseUITween
{
    [Field] private Vector2 _direction;
    [Field] private float _duration = 0.3f;
    [Field] private Ease _ease = Ease.OutQuad;

    /// <summary>
    /// Only OWN_DURATION selects the stored length; 0 is passed on as it is.
    /// </summary>
    public override void playTween(Transform rectTransform, Action? complete, float duration) =>
        rectTransform.tweenAnchoredPosition(rectTransform.anchoredPosition + _direction, duration == OWN_DURATION ? _duration : duration)
            .ease(_ease).onComplete(() => complete?.Invoke());
}
