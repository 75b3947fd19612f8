/*
 * Lets a glove sprite settle on a piece, leaves the swap itself to an inner SwitchEffect, and
 * fades the sprite out when that completes. The steps are chained by callbacks: show starts a
 * delay, the delay starts the swap, and the swap's completion starts fadeOut. approachTime must be
 * set before show, which reads it at once. The caller's onComplete comes after the fade, or from
 * onDestroyed if the glove is destroyed during the carrying.
 */
using System.Numerics;
using Velmora.Game.Match3.Boosters;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View.Swaps;

/// <summary>
/// A glove appears on a piece, carries it to the next cell and fades. It stays a
/// child of that piece: the caller destroys it afterwards.
/// </summary>
public sealed class GloveSwitchEffect : Component, ISwitchEffect
{
    private const int GloveEffectSortingOrder = 200;
    private const float FadeDuration = UseGloveCommand.GRIP_TIME;
    private const float APPROACH_SCALE = 1.5f;

    private static readonly Vector3 _approachFrom = new(0.9f, -0.7f, 0);

    private readonly SwitchEffect _switchEffect = new();
    private SpriteRenderer _renderer = null!;

    /// <summary>Whom to tell should the glove be destroyed while it carries the piece.</summary>
    private Action? _onInterrupted;

    /// <summary>Seconds for which the glove comes down before it grips.</summary>
    public float approachTime { get; set; }

    public void show(Cell? startCell, Cell? destinationCell, Action? onComplete)
    {
        if (startCell == null || destinationCell == null
            || (SwitchView.viewOf(startCell) ?? SwitchView.viewOf(destinationCell)) is not { } piece)
        {
            onComplete?.Invoke();
            return;
        }
        transform.setParent(piece.transform, false);
        transform.localPosition = Vector3.Zero;
        _renderer.sortingOrder = GloveEffectSortingOrder;
        _renderer.color = Color.white.withAlpha(0);
        _renderer.enabled = true;
        _renderer.tweenAlpha(1, FadeDuration);
        if (approachTime > 0)
        {
            transform.tweenLocalPosition(Vector3.Zero, approachTime).from(_approachFrom).ease(Ease.OutCubic);
            // Shrinks from 1.5 times the present scale back to it. It lasts FadeDuration longer
            // than the approach, and so ends together with the delay below.
            transform.tweenScale(transform.localScale, approachTime + FadeDuration)
                .from(transform.localScale * APPROACH_SCALE).ease(Ease.InOutBack);
        }
        Tween.sequence().on(_renderer).appendDelay(approachTime + FadeDuration).onComplete(() =>
        {
            // Set before the inner show, which may complete at once where the start cell has no
            // piece; fadeOut must find it there to clear it.
            _onInterrupted = onComplete;
            _switchEffect.show(startCell, destinationCell, () => fadeOut(onComplete));
        });
    }

    public void hide() => _switchEffect.hide();

    public bool isPlaying() => _switchEffect.isPlaying();

    /// <summary>
    /// Counts the carrying alone, without the approach and the two fades.
    /// </summary>
    public float getEffectDuration() => _switchEffect.getEffectDuration();

    protected override void onCreated()
    {
        _renderer = get<SpriteRenderer>()!;
        _renderer.enabled = false;
    }

    protected override void onDestroyed() => _onInterrupted?.Invoke();

    private void fadeOut(Action? onComplete)
    {
        // onDestroyed has already told the caller then, so going on would tell it twice.
        if (isDestroyed)
            return;
        _onInterrupted = null;
        _renderer.tweenAlpha(0, FadeDuration).onComplete(() =>
        {
            _renderer.enabled = false;
            onComplete?.Invoke();
        });
    }
}
