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

    internal readonly float height => ascent + descent + gap;
}
