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
        var index = lines.Length - 1;
        while (index > 0 && firstLetter(layout, lines[index]) > letter)
            index--;
        var line = lines[index];
        var x = line.place.X;
        for (var i = line.start; i < line.end && layout.letters[i].letter < letter; i++)
            x = layout.letters[i].place.X + layout.letters[i].advance * layout.scale;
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
        for (var i = line.start; i < line.end; i++)
        {
            ref var letter = ref layout.letters[i];
            if (letter.endsLine || point.X < letter.place.X + letter.advance * layout.scale / 2)
                return letter.letter;
        }
        return index < lines.Length - 1 ? Math.Max(firstLetter(layout, lines[index + 1]) - 1, 0) : layout.source.letters.Count;
    }

    private static int firstLetter(TextLayout layout, TextLine line) =>
        line.start < layout.letters.Length ? layout.letters[line.start].letter : layout.source.letters.Count;
}
