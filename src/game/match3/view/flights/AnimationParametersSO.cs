using System.Numerics;
using Velmora.Engine;

namespace Velmora.Game.Match3.View.Flights;

/// <summary>How things fly from the field to the panels beside it.</summary>
public sealed class AnimationParametersSO : DataAsset
{
    /// <summary>World units a second.</summary>
    [Field] public float targetFlyingSpeed { get; private set; } = 10;

    /// <summary>The point towards which every flight sets out, from where it begins.</summary>
    [Field] public Vector3 targetBezierCurveMiddlePoint { get; private set; } = new(1, 1, 0);

    /// <summary>Share of the way over share of the time.</summary>
    [Field] public Curve flyingTargetsSpeed { get; private set; } = Curve.linear();

    /// <summary>What is added to the scale of 1 on the way.</summary>
    [Field] public Curve flyingTargetsScale { get; private set; } = Curve.smooth(Vector2.Zero, Vector2.UnitX);
}
