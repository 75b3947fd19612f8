using System.Numerics;

namespace Velmora.Game.Core.Ui;

/// <summary>Brings an element to a size. It has no length of its own, so without one it jumps.</summary>
public sealed class ScaleRectTransformTween : BaseUITween
{
    [Field] private Vector2 _scale = Vector2.One;
    [Field] private Ease _ease = Ease.OutQuad;

    public override void playTween(Transform rectTransform, Action? complete, float duration) =>
        rectTransform.tweenScale(new Vector3(_scale, 0), Math.Max(duration, 0)).ease(_ease).onComplete(() => complete?.Invoke());
}
