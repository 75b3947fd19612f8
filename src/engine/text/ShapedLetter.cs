using System.Numerics;

namespace Velmora.Engine;

/// <summary>One glyph or icon with its place from the start of its line, before lines are broken and aligned.</summary>
internal struct ShapedLetter
{
    internal Font font;
    internal ushort glyph;
    internal int letter;
    internal int span;
    internal float size;
    internal float advance;
    internal Vector2 offset;
    internal bool isSpace;
    internal bool endsLine;
    internal bool breaksAfter;
    internal bool isEllipsis;

    /// <summary>How deep it lies in parts that are read the other way; see <see cref="TextDirection"/>.</summary>
    internal byte level;

    /// <summary>Whether it is read from right to left.</summary>
    internal readonly bool runsLeft => level % 2 != 0;

    /// <summary>The place of the origin on the baseline, once the text is laid out.</summary>
    internal Vector2 place;

    /// <summary>Whether it is shown: blanks and what was cut off are not.</summary>
    internal bool isVisible;
}
