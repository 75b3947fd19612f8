/*
 * Flies a picture along a laid path to a goal's icon and reports the goal's number on arrival. A
 * piece leaves at once, while a statue first turns and swells in place. Both starts store the
 * number and call preSetup before any tween begins, so complete() can end even the statue's show
 * early.
 */
using System.Numerics;
using Velmora.Game.Core.Constants;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Targets;

namespace Velmora.Game.Match3.View.Flights;

/// <summary>What counts for a goal, on its way to that goal's icon.</summary>
public sealed class FlyTarget : FlyItem
{
    private const float TURN_TIME = 0.4f;
    private const float REST_TIME = 0.4f;
    private const float SWELL_TIME = 0.2f;
    private const float SWOLLEN = 1.2f;
    private const float LEAST_BRIGHTNESS = 0.9f;

    private readonly Action _flyStatue;

    private int _targetType;
    private float _finalScale;

    public FlyTarget() => _flyStatue = () => doPath(1, _finalScale);

    /// <summary>The number of its goal.</summary>
    protected override int Result => _targetType;

    public void startFlyByPathToTarget(ReadOnlySpan<Vector3> path, Sprite? sprite, int targetType, Target target)
    {
        _targetType = targetType;
        if (ApplicationConstants.TARGET_GEM_COLORS.TryGetValue(target.collectGoal, out var color))
            foreach (var particles in particleSystems)
                particles.startColor = brighten(color);
        preSetup(sprite, path);
        doPath(AnimationParameters.Instance.flyingTargetsScale.animationCurve);
    }

    /// <summary>A large thing shows itself before it sets out.</summary>
    public void startStatueFly(ReadOnlySpan<Vector3> path, StatueFlyData flyData, int targetType)
    {
        _targetType = targetType;
        preSetup(flyData.sprite, path);
        statuePreFlyActions(flyData.rotation, flyData.scale);
    }

    /// <summary>Sparks are light. The tint of green gems is nearly black, so they take only its hue.</summary>
    private static Color brighten(Color tint)
    {
        // Lifts the strongest channel to 0.9 and the others by the same factor, which keeps the
        // hue: 0.3 gives a gain of 3. Brighter tints stay unchanged.
        var gain = Math.Max(1, LEAST_BRIGHTNESS / Math.Max(tint.r, Math.Max(tint.g, tint.b)));
        return new Color(tint.r * gain, tint.g * gain, tint.b * gain);
    }

    private void statuePreFlyActions(int rotateAngle, float scale)
    {
        // Tied to this item, so the base class's Tween.killAll(this) also stops a show that is cut
        // short.
        var show = Tween.sequence().on(this);
        if (rotateAngle != 0)
            show.append(transform.tweenAngle(rotateAngle, TURN_TIME));
        statueScaleAndFly(show, scale);
    }

    private void statueScaleAndFly(Tween show, float scale)
    {
        _finalScale = scale;
        // preSetup left the scale at 1, so this first step only waits. The show takes 0.8 seconds,
        // or 1.2 with the turn.
        show.append(transform.tweenScale(1, REST_TIME))
            .append(transform.tweenScale(SWOLLEN, SWELL_TIME))
            .append(transform.tweenScale(1, SWELL_TIME))
            .onComplete(_flyStatue);
    }
}
