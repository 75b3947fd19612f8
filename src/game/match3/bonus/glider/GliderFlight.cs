using System.Numerics;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Bonus.Glider;

/// <summary>The way of one glider through the air: an arc that bulges towards the middle of the field.</summary>
public sealed class GliderFlight
{
    /// <summary>Seconds for which the glider hovers over its cell.</summary>
    public const float LAUNCH_DELAY = 0.7f;

    private const float WIDE_BULGE = 3;
    private const float BULGE = WIDE_BULGE / 2;
    private const int POINTS = 30;

    private readonly Vector2 _center;
    private readonly float _radius;
    private readonly float _startAngle;
    private readonly float _sweep;

    /// <param name="from">Where it takes off.</param>
    /// <param name="target">Where it lands, whatever is there by then.</param>
    /// <param name="ordinal">Its number among the flights of one glider.</param>
    /// <param name="doubleBonusType">What it carries.</param>
    /// <param name="isOnScreen">Whether a place of the field can be seen; without a screen all of them count as seen.</param>
    public GliderFlight(Cell from, Cell target, int ordinal, DoubleBonusTypes doubleBonusType, Func<Vector2, bool>? isOnScreen = null)
    {
        this.from = from;
        this.target = target;
        this.ordinal = ordinal;
        this.doubleBonusType = doubleBonusType;
        var (start, end) = (toPlane(from.position), toPlane(target.position));
        var top = findTop(from.position, target.position, isOnScreen);
        _center = CircleTrajectory.FindCircleCenter(start, end, top);
        _radius = Vector2.Distance(start, _center);
        _startAngle = CircleTrajectory.angleOf(start - _center);
        _sweep = CircleTrajectory.CalculateTotalAngle(_startAngle, CircleTrajectory.angleOf(end - _center),
            CircleTrajectory.angleOf(top - _center));
        duration = Math.Abs(_sweep) * _radius / AnimationParameters.GLIDER_FLIGHT_SPEED;
    }

    public Cell from { get; }

    public Cell target { get; }

    /// <summary>Counts the flights of one glider from 1. The take-off shows with the first.</summary>
    public int ordinal { get; }

    /// <summary>What the glider carries, or JET_JET for the first of a pair.</summary>
    public DoubleBonusTypes doubleBonusType { get; }

    /// <summary>Seconds in the air, after the delay.</summary>
    public float duration { get; }

    /// <summary>Where the glider is at a share of its time in the air.</summary>
    public Vector2 getPosition(float time) =>
        CircleTrajectory.pointAt(_center, _radius, _startAngle + _sweep * ease(Math.Clamp(time, 0, 1)));

    /// <summary>Starts fast and lands softly.</summary>
    public static float ease(float time)
    {
        var left = 1 - time;
        return 0.45f * 3 * left * left * time + 0.55f * 3 * left * time * time + time * time * time;
    }

    /// <summary>The middle of the arc. It bulges wide only where nobody would see any of it.</summary>
    private static Vector2 findTop(Vector3 start, Vector3 end, Func<Vector2, bool>? isOnScreen)
    {
        var middle = (start + end) / 2;
        var inwards = start.X == end.X ? new Vector3(towardsAxis(middle.X), middle.Y, 0) : new Vector3(middle.X, towardsAxis(middle.Y), 0);
        if (isOnScreen != null)
        {
            var wide = toPlane(PerpendicularVectorCalculator.CalculatePerpendicularPoint(start, end, inwards, WIDE_BULGE));
            if (!Array.Exists(CircleTrajectory.CalculateTrajectory(toPlane(start), toPlane(end), wide, POINTS), place => isOnScreen(place)))
                return wide;
        }
        return toPlane(PerpendicularVectorCalculator.CalculatePerpendicularPoint(start, end, inwards, BULGE));
    }

    /// <summary>
    /// Flights straight up or down bulge towards the vertical axis, all others towards the horizontal one. One over the axis
    /// itself has to bulge somewhere too.
    /// </summary>
    private static float towardsAxis(float place) => place == 0 ? -1 : 0;

    private static Vector2 toPlane(Vector3 place) => new(place.X, place.Y);
}
