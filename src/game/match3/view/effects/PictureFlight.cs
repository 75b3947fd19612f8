using System.Numerics;

namespace Velmora.Game.Match3.View.Effects;

/// <summary>A copy of a piece's picture that moves while the piece itself is gone already.</summary>
public sealed class PictureFlight : FlyingEffect
{
    [Field] private SpriteRenderer _renderer = null!;

    /// <summary>Flies to where a bonus comes into being, and melts into it.</summary>
    public void gather(Sprite? sprite, Vector3 from, Vector3 to, float seconds)
    {
        _renderer.sprite = sprite;
        _renderer.color = Color.white;
        transform.localPosition = from;
        transform.localScale = Vector3.One;
        begin();
        transform.tweenScale(0.55f, seconds).ease(Ease.InQuad);
        _renderer.tweenAlpha(0.4f, seconds).ease(Ease.InCubic);
        transform.tweenLocalPosition(to, seconds).ease(Ease.InSine).onComplete(onArrived);
    }
}
