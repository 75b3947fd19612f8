using System.Numerics;
using Velmora.Game.Core.Tasks;
using Velmora.Game.Events.Framework.Hub;

namespace Velmora.Game.Events.Framework.Progression;

/// <summary>Flies the icon of an event with a waiting reward to the middle of the screen.</summary>
public sealed class EventsProgressItemFlyToCenterAnimation : Component
{
    [Field] private EventRewardsAnimationSettings _settings = null!;
    [Field] private Transform _endPos = null!;

    private EventIcon? _eventIcon;

    public void leadTo(EventIcon? icon) => _eventIcon = icon;

    public Transform getFlyIconTransform() => _eventIcon!.getFlyTransform();

    public void testFly() => fly(static () => { });

    public void fly(Action onComplete) => run(play(_eventIcon!, onComplete));

    private IEnumerator<Wait> play(EventIcon icon, Action onComplete)
    {
        yield return Wait.realSeconds(_settings.beforeFlyToCenterDelay);
        icon.setMainIconActive(false);
        icon.setFlyIconActive(true);
        createFlight(getFlyIconTransform(), icon.clockwiseRotation ? -_settings.flyRotation : _settings.flyRotation).onComplete(() =>
        {
            onComplete();
            icon.setFlyIconActive(false);
            icon.resetFlyIconPosition();
        });
    }

    private Tween createFlight(Transform copy, float turn)
    {
        var (start, end, scale) = (copy.position, _endPos.position, copy.localScale);
        var curve = new Bezier { firstHelpPoint = start, secondHelpPoint = (start + end) / 2 + Vector3.UnitY * _settings.midPointYOffset };
        return Tween.sequence().on(copy)
            .append(copy.tweenScale(scale * _settings.beforeFlyScaleUpFactor, _settings.beforeFlyScaleUpDuration))
            .append(copy.tweenScale(scale, _settings.beforeFlyScaleUpDuration))
            .append(copy.tweenPath(curve.getPath(start, end, _settings.segmentsOfBezierPath), _settings.flyDuration)
                .ease(_settings.flyInterpolation))
            .join(copy.tweenAngle(copy.angle + turn, _settings.flyDuration).ease(_settings.flyInterpolation))
            .join(copy.tweenScale(scale * _settings.initialScaleUpFactor, _settings.initialScaleUpDuration))
            .append(copy.tweenScale(scale * _settings.secondaryScaleUpFactor, _settings.secondaryScaleUpDuration))
            .append(copy.tweenScale(scale * _settings.scaleDownFactor, _settings.finalScaleDownDuration));
    }
}
