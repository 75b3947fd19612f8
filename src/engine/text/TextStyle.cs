using System.Numerics;

namespace Velmora.Engine;

/// <summary>The look of a kind of text. Lengths are parts of the text size, so that a style holds at every size.</summary>
public sealed record TextStyle
{
    /// <summary>The name by which labels ask for it.</summary>
    public string name { get; init; } = "";

    /// <summary>The file in assets/Fonts, without extension.</summary>
    public string font { get; init; } = "";

    /// <summary>The font of bold parts; without it they are drawn thicker.</summary>
    public string? boldFont { get; init; }

    /// <summary>The height of the letters with everything above and below, in units of the canvas.</summary>
    public float size { get; init; } = 36;

    /// <summary>The colour of the letters.</summary>
    public Color color { get; init; } = Color.white;

    /// <summary>The colour at the foot of the letters, where they run from one into another.</summary>
    public Color? lowerColor { get; init; }

    /// <summary>The width of the rim around the letters.</summary>
    public float outline { get; init; }

    /// <summary>The colour of the rim.</summary>
    public Color outlineColor { get; init; } = Color.black;

    /// <summary>How far the shadow of rim and letters falls, y up.</summary>
    public Vector2 shadow { get; init; }

    /// <summary>The colour of the shadow.</summary>
    public Color shadowColor { get; init; } = Color.clear;

    /// <summary>Additional space between letters.</summary>
    public float letterSpacing { get; init; }

    /// <summary>The distance of lines, 1 as the font has it.</summary>
    public float lineSpacing { get; init; } = 1;

    /// <summary>Whether long lines may be broken; titles and buttons rather shrink.</summary>
    public bool wraps { get; init; } = true;

    /// <summary>How far anything sticks out beyond the letters.</summary>
    internal float reach => outline + Math.Max(MathF.Abs(shadow.X), MathF.Abs(shadow.Y));
}
