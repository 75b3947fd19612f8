/*
 * Turns a source letter index into a caret place and a point back into an index, for text whose
 * places TextLayout.arrange has set. Both ways pick a line first and then walk its shaped letters,
 * with edgeOf giving the sides of each. Y grows upwards, so later lines lie at smaller Y.
 */
using System.Numerics;

namespace Velmora.Engine;

/// <summary>Finds places between the letters of a laid out text, for writing in it.</summary>
internal static class TextCaret
{
    /// <summary>Where a caret before that letter stands: its foot, as high as the line.</summary>
    internal static Rect placeOf(TextLayout layout, int letter, float emptyHeight)
    {
        var lines = layout.lines;
        if (lines.IsEmpty)
            return new Rect(layout.bounds.x, layout.bounds.y - emptyHeight / 2, 0, emptyHeight);
        // Searched from the last line back, so that a letter at a wrap belongs to the line it
        // begins.
        var index = lines.Length - 1;
        while (index > 0 && firstLetter(layout, lines[index]) > letter)
            index--;
        var line = lines[index];
        var x = line.end > line.start ? edgeOf(layout, line.start, false) : line.place.X;
        for (var i = line.start; i < line.end && layout.letters[i].letter < letter; i++)
            x = edgeOf(layout, i, true);
        return new Rect(x, line.place.Y - line.descent * layout.scale, 0, (line.ascent + line.descent) * layout.scale);
    }

    /// <summary>The letter before which a caret at that point stands.</summary>
    internal static int letterAt(TextLayout layout, Vector2 point)
    {
        var lines = layout.lines;
        if (lines.IsEmpty)
            return 0;
        var index = 0;
        while (index < lines.Length - 1 && point.Y < lines[index].place.Y - lines[index].descent * layout.scale)
            index++;
        var line = lines[index];
        // With mixed directions places don't grow with the index, so every edge has to be
        // compared.
        if (layout.hasRightToLeft && line.end > line.start)
            return nearest(layout, line, point.X);
        for (var i = line.start; i < line.end; i++)
        {
            ref var letter = ref layout.letters[i];
            if (letter.endsLine || point.X < letter.place.X + letter.advance * layout.scale / 2)
                return letter.letter;
        }
        // Right of a wrapped line the caret stays before its last letter, since the next line's
        // first index would show it one line lower: if that line begins at 12, the answer is 11.
        return index < lines.Length - 1 ? Math.Max(firstLetter(layout, lines[index + 1]) - 1, 0) : layout.source.letters.Count;
    }

    private static int nearest(TextLayout layout, TextLine line, float x)
    {
        var (found, distance) = (layout.letters[line.start].letter, Math.Abs(x - edgeOf(layout, line.start, false)));
        for (var i = line.start; i < line.end && !layout.letters[i].endsLine; i++)
            if (Math.Abs(x - edgeOf(layout, i, true)) is var other && other < distance)
                (found, distance) = (i + 1 < layout.letters.Length ? layout.letters[i + 1].letter : layout.source.letters.Count, other);
        return found;
    }

    // Where reading comes to a letter, or leaves it.
    private static float edgeOf(TextLayout layout, int index, bool isEnd)
    {
        ref var letter = ref layout.letters[index];
        // The offset comes off because place includes it. With the pen at 10 and an advance of 4,
        // a letter read from the right starts at 14 and ends at 10.
        return (letter.place - letter.offset * layout.scale).X + (letter.runsLeft == isEnd ? 0 : letter.advance * layout.scale);
    }

    private static int firstLetter(TextLayout layout, TextLine line) =>
        line.start < layout.letters.Length ? layout.letters[line.start].letter : layout.source.letters.Count;
}
