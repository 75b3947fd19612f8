namespace Velmora.Spare.Events;

/// <summary>Fades a hint out after a while, or at the first touch. No template has it today.</summary>
public sealed class EarlyBirdTooltipController : Component
{
    [Field] private Label _tooltip = null!;
    [Field] private float _delayToHideTooltip;
    [Field] private float _fadeOutDuration;

    private Tween _delayedCall;

    public void startHidingTooltip() => _tooltip.tweenAlpha(0, _fadeOutDuration);

    protected override void onFirstFrame() =>
        _delayedCall = Tween.sequence().appendDelay(_delayToHideTooltip).inRealTime().on(this).onComplete(startHidingTooltip);

    protected override void onFrame()
    {
        if (_delayedCall.isPlaying && RawInput.current.fingers.Count > 0)
            _delayedCall.complete();
    }
}
