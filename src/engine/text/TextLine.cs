using System.Numerics;

namespace Velmora.Engine;

/// <summary>One line of laid out text.</summary>
internal record struct TextLine
{
    internal int start;
    internal int end;
    internal float width;
    internal float ascent;
    internal float descent;
    internal float gap;
    internal float capHeight;

    /// <summary>Where its first letter stands on the baseline, once the text is laid out.</summary>
    internal Vector2 place;

    internal readonly float height => ascent + descent + gap;
}
