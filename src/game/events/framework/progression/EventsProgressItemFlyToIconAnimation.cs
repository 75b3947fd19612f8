using Velmora.Game.Core.Constants;
using Velmora.Game.Events.Framework.Hub;

namespace Velmora.Game.Events.Framework.Progression;

/// <summary>Flies a token to its event's icon, which jumps as it lands.</summary>
public sealed class EventsProgressItemFlyToIconAnimation : Component
{
    private const string HIT_TRIGGER_KEY = GameVisualConstants.HIT_TRIGGER_KEY;

    [Field] private EventRewardsAnimationSettings _settings = null!;
    [Field] private Transform? _icon;

    private EventIcon? _target;

    public void leadTo(EventIcon? icon) => _target = icon;

    public void fly(Action? onComplete)
    {
        if (_icon == null || _target == null)
        {
            Log.error("Icon or target is not assigned!");
            return;
        }
        var jumper = _target.landingAnimator;
        _icon.tweenPosition(_target.landing.position, _settings.flyToIconDuration).ease(_settings.flyToIconEasing).onComplete(() =>
        {
            if (jumper.isActiveAndEnabled)
                jumper.setTrigger(HIT_TRIGGER_KEY);
            onComplete?.Invoke();
        });
    }
}
