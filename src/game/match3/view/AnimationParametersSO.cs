using System.Numerics;

namespace Velmora.Game.Match3.View;

/// <summary>How things fly from the field to the panels beside it.</summary>
public sealed class AnimationParametersSO : DataAsset
{
    /// <summary>World units a second.</summary>
    [Field] public float targetFlyingSpeed { get; private set; } = 10;

    /// <summary>The point towards which every flight sets out, from where it begins.</summary>
    [Field] public Vector3 targetBezierCurveMiddlePoint { get; private set; } = Vector3.One;
}
