/*
 * Flies a pooled plane along a `GliderFlight`. `launch` dresses the copy and starts one tween over
 * the whole time in seconds; each step goes through `place`, which picks `hover` until the launch
 * delay is over and `fly` after it. Both read `_flight`, which is set in `launch` and dropped when
 * the copy is switched off. At the end `onArrived` hides the head, lets the tail fade and gives
 * the copy back to the pool.
 */
using System.Numerics;
using Velmora.Game.Core.Ui;
using Velmora.Game.Match3.Bonus.Glider;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.View.Pieces;

namespace Velmora.Game.Match3.View.Effects;

/// <summary>A paper plane: it lifts off, hovers for a moment, and sweeps to its target.</summary>
public sealed class GliderInFlight : FlyingEffect
{
    /// <summary>The plane's picture points up and to the right.</summary>
    private const float OWN_ANGLE = 45;

    /// <summary>How much larger a plane is that carries something.</summary>
    private const float LADEN = 1.35f;

    [Field] private SpriteRenderer _plane = null!;
    [Field] private SpriteRenderer _carried = null!;
    [Field] private TrailRenderer _trail = null!;
    [Field] private Transform _shadow = null!;

    private readonly Action<float> _place;

    private GliderFlight _flight = null!;
    private AnimationCurveSO _animationCurve = null!;
    /// <summary>
    /// Degrees of the loop while hovering; the sign gives its direction.
    /// </summary>
    private float _turn;
    private float _size;

    public GliderInFlight() => _place = place;

    public void launch(GliderFlight flight)
    {
        _flight = flight;
        _animationCurve ??= AnimationCurveSO.load("Effects/GliderScaleCurve")!;
        // Even ordinals loop by +360 degrees and odd ones by -360, so neighbours turn opposite
        // ways.
        _turn = 360f * (flight.ordinal % 2 == 0 ? 1 : -1);
        (_plane.sortingOrder, _carried.sortingOrder) = (AnimationParameters.JET_SORTING_ORDER, AnimationParameters.JET_SORTING_ORDER + 1);
        _carried.sprite = flight.doubleBonusType switch
        {
            DoubleBonusTypes.JET_BOMB => EntityPictures.find(EntityTypes.BONUS, (int)BonusTypes.BOMB, 0),
            DoubleBonusTypes.JET_ROCKET_V => EntityPictures.find(EntityTypes.BONUS, (int)BonusTypes.ROCKET_V, 0),
            DoubleBonusTypes.JET_ROCKET_H => EntityPictures.find(EntityTypes.BONUS, (int)BonusTypes.ROCKET_H, 0),
            _ => null,
        };
        _size = _carried.sprite == null ? 1 : LADEN;
        _trail.emitting = false;
        // Puts the plane at its start before `begin` switches it on, or a reused copy would show
        // where it last ended.
        place(0);
        begin();
        var seconds = GliderFlight.LAUNCH_DELAY + flight.duration;
        // Linear, because the value is the time itself; the easing is done in `hover` and `fly`.
        Tween.value(0, seconds, seconds, _place).on(transform).ease(Ease.Linear).onComplete(onArrived);
    }

    // It is kept for the next level, which has another field.
    protected override void onDisabled() => _flight = null!;

    private void place(float time)
    {
        if (time < GliderFlight.LAUNCH_DELAY)
            hover(time / GliderFlight.LAUNCH_DELAY);
        else
            fly(Math.Min((time - GliderFlight.LAUNCH_DELAY) / _flight.duration, 1));
    }

    /// <summary>Rises in a loop around its cell, the planes of a pair side by side.</summary>
    private void hover(float share)
    {
        var start = _flight.getPosition(0);
        var heading = headingAt(0);
        var (sin, cos) = MathF.SinCos((heading + _turn * (1 - share)) * (MathF.PI / 180));
        // The sine is 0 at both ends, so the loop starts and closes on the start point. Halfway,
        // ordinal 0 is about 0.29 away, ordinal 1 is 0.45 and ordinal 2 about 0.61.
        var reach = 0.45f * MathF.Sin(share * MathF.PI) * (1 + 0.35f * (_flight.ordinal - 1));
        transform.localPosition = new Vector3(start.X - sin * reach, start.Y + cos * reach, 0);
        transform.angle = heading + _turn * (1 - Easing.evaluate(Ease.InOutSine, share)) + OWN_ANGLE;
        // Grows from 0 to the curve's first value, where `fly` takes over without a jump.
        setHeight(_animationCurve.evaluate(0) * Easing.evaluate(Ease.OutBack, share));
    }

    private void fly(float share)
    {
        _trail.emitting = true;
        var place = _flight.getPosition(share);
        transform.localPosition = new Vector3(place.X, place.Y, 0);
        transform.angle = headingAt(share) + OWN_ANGLE;
        setHeight(_animationCurve.evaluate(share));
    }

    private float headingAt(float share)
    {
        // Takes the direction between two points 0.02 to either side, cut off at the ends: at
        // share 0 it compares 0 with 0.02. Straight up gives 0 degrees, right gives -90.
        var way = _flight.getPosition(Math.Min(share + 0.02f, 1)) - _flight.getPosition(Math.Max(share - 0.02f, 0));
        return MathF.Atan2(way.Y, way.X) * 180 / MathF.PI - 90;
    }

    /// <summary>The higher, the larger, and the further away its shadow.</summary>
    private void setHeight(float height)
    {
        transform.localScale = new Vector3(_size + height, _size + height, 1);
        // Turns the offset back by the plane's angle, so the shadow falls to the same side however
        // the plane points. The angle must therefore be set before this call.
        var (sin, cos) = MathF.SinCos(-transform.angle * (MathF.PI / 180));
        var below = new Vector2(0.48f, -1.2f) * height;
        _shadow.localPosition = new Vector3(below.X * cos - below.Y * sin, below.X * sin + below.Y * cos, 0);
    }
}
