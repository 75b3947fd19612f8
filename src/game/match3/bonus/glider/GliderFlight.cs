using System.Numerics;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Bonus.Glider;

/// <summary>The way of one glider through the air: an arc that bulges towards the middle of the field.</summary>
public sealed class GliderFlight
{
    /// <summary>Seconds for which the glider hovers over its cell.</summary>
    public const float LAUNCH_DELAY = 0.7f;

    private const float BULGE = 1.5f;
    private const float STRAIGHT = 1e-3f;

    private readonly Vector2 _center;
    private readonly Vector2 _middleWay;
    private readonly Vector2 _along;
    private readonly float _radius;
    private readonly float _halfAngle;

    public GliderFlight(Cell from, Cell target, int ordinal, DoubleBonusTypes doubleBonusType)
    {
        this.from = from;
        this.target = target;
        this.ordinal = ordinal;
        this.doubleBonusType = doubleBonusType;
        var (start, end) = (toPlane(from), toPlane(target));
        var chord = Vector2.Distance(start, end);
        var middle = (start + end) / 2;
        _along = (end - start) / chord;
        _middleWay = new Vector2(-_along.Y, _along.X);
        // Flights straight up or down bulge towards the vertical axis, all others towards the horizontal one.
        var inwards = Math.Abs(start.X - end.X) < STRAIGHT ? new Vector2(-middle.X, 0) : new Vector2(0, -middle.Y);
        if (Vector2.Dot(_middleWay, inwards) < 0)
            _middleWay = -_middleWay;
        _radius = (chord * chord / 4 + BULGE * BULGE) / (2 * BULGE);
        _center = middle + _middleWay * (BULGE - _radius);
        _halfAngle = 2 * MathF.Atan2(2 * BULGE, chord);
        duration = 2 * _halfAngle * _radius / AnimationParameters.GLIDER_FLIGHT_SPEED;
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
    public Vector2 getPosition(float time)
    {
        var angle = (2 * ease(Math.Clamp(time, 0, 1)) - 1) * _halfAngle;
        return _center + _radius * (_middleWay * MathF.Cos(angle) + _along * MathF.Sin(angle));
    }

    /// <summary>Starts fast and lands softly.</summary>
    public static float ease(float time)
    {
        var left = 1 - time;
        return 0.45f * 3 * left * left * time + 0.55f * 3 * left * time * time + time * time * time;
    }

    private static Vector2 toPlane(Cell cell) => new(cell.position.X, cell.position.Y);
}
