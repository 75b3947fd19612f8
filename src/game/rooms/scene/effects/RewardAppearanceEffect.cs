using System.Numerics;

namespace Velmora.Game.Rooms.Scene.Effects;

/// <summary>A word and an amount that rise and fade. Its parent goes with it.</summary>
public sealed class RewardAppearanceEffect : Component
{
    [Field] private Label _text = null!;
    [Field] private Label _amount = null!;
    [Field] private float _effectDuration = 2;
    [Field] private float _flyDistance = 200;
    [Field] private float _delay;
    [Field] private float _minScale = 0.5f;

    public void show(string text, string amount)
    {
        (_text.text, _amount.text) = (text, amount);
        var (group, appear) = (sceneObject.getOrAdd<CanvasGroup>(), 0.3f * _effectDuration);
        group.alpha = 0;
        transform.localScale = new Vector3(_minScale, _minScale, 1);
        Tween.sequence()
            .insert(_delay, transform.tweenLocalPosition(transform.localPosition with { Y = _flyDistance }, _effectDuration))
            .insert(_delay, transform.tweenScale(1, appear))
            .insert(_delay, group.tweenAlpha(1, appear))
            .insert(_delay + _effectDuration - appear, group.tweenAlpha(0, appear))
            .on(this).onComplete(() => transform.parent!.sceneObject.destroy());
    }
}
