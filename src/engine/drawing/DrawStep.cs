using System.Numerics;

namespace Velmora.Engine;

/// <summary>One step of a drawing. Whatever changes how it looks is a member here, since equal steps count as equal pictures.</summary>
internal readonly record struct DrawStep(DrawStepKind kind)
{
    internal Page? page { get; init; }

    internal BlendMode blend { get; init; }

    internal Material? material { get; init; }

    internal int materialVersion { get; init; }

    /// <summary>The picture that a material works on.</summary>
    internal PageSlot? slot { get; init; }

    /// <summary>The limit of a clip.</summary>
    internal Rect rectangle { get; init; }

    /// <summary>From the limit's coordinates to pixels.</summary>
    internal Matrix3x2 matrix { get; init; }
}
