using Velmora.Game.Events.Framework.Hub;

namespace Velmora.Game.Events.Framework.Progression;

/// <summary>Flies a token to its event's icon, which jumps as it lands.</summary>
public sealed class EventsProgressItemFlyToIconAnimation : Component
{
    private const string HIT_TRIGGER_KEY = "Hit";

    [Field] private EventRewardsAnimationSettings _settings = null!;
    [Field] private Transform? _icon;

    private Transform? _iconTarget;
    private Animator? _targetAnimator;

    public void leadTo(EventIcon? icon) => (_iconTarget, _targetAnimator) = (icon?.mainIcon, icon?.animator);

    public void fly(Action? onComplete)
    {
        if (_icon == null || _iconTarget == null)
        {
            Log.error("Icon or IconTarget is not assigned!");
            return;
        }
        _icon.tweenPosition(_iconTarget.position, _settings.flyToIconDuration).ease(_settings.flyToIconEasing).onComplete(() =>
        {
            if (_targetAnimator is { isActiveAndEnabled: true })
                _targetAnimator.setTrigger(HIT_TRIGGER_KEY);
            onComplete?.Invoke();
        });
    }
}
