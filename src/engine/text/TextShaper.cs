using System.Globalization;
using System.Runtime.InteropServices;

namespace Velmora.Engine;

/// <summary>Turns letters into glyphs with their widths, each from the first font that has it.</summary>
internal static class TextShaper
{
    private const float _iconHeight = 1.05f;
    private const string _leadingWords = " the an во до за из ко на не ни об от по со ";

    internal static void shape(RichText text, TextStyle style, List<ShapedLetter> shaped)
    {
        shaped.Clear();
        if (Fonts.current.load(style.font) is not { } font)
            return;
        var bold = style.boldFont == null ? font : Fonts.current.load(style.boldFont) ?? font;
        for (var i = 0; i < text.spans.Count; i++)
            shapeSpan(text, i, text.spans[i].isBold ? bold : font, style, shaped);
    }

    private static void shapeSpan(RichText text, int index, Font wanted, TextStyle style, List<ShapedLetter> shaped)
    {
        var span = text.spans[index];
        if (span.icon is { } icon)
        {
            var width = span.size * _iconHeight * icon.width / icon.height;
            shaped.Add(
                new ShapedLetter { font = wanted, letter = span.start, span = index, size = span.size, advance = width, isVisible = true });
            return;
        }
        var letters = CollectionsMarshal.AsSpan(text.letters);
        var end = span.start + span.length;
        for (var at = span.start; at < end;)
        {
            if (letters[at] == '\n')
            {
                shaped.Add(
                    new ShapedLetter { font = wanted, letter = at++, span = index, size = span.size, endsLine = true, isSpace = true });
                continue;
            }
            var font = fontAt(letters[at..end], wanted, out var length);
            var next = at + length;
            while (font != null && next < end && letters[next] != '\n'
                && (fontAt(letters[next..end], wanted, out length) == font || (font.isForeign && isJoiner(letters[next]))))
                next += length;
            if (font != null)
                shapeRun(letters[at..next], at, index, font, span.size, style, shaped);
            at = next;
        }
    }

    private static void shapeRun(ReadOnlySpan<char> letters, int start, int span, Font font, float size, TextStyle style,
        List<ShapedLetter> shaped)
    {
        var buffer = Fonts.current.buffer;
        buffer.ClearContents();
        buffer.AddUtf16(letters);
        buffer.GuessSegmentProperties();
        // Also for the boxes of letters that run the other way, among which there may be some that don't.
        if (!font.isForeign)
            buffer.Direction = HarfBuzzSharp.Direction.LeftToRight;
        var runsLeft = buffer.Direction == HarfBuzzSharp.Direction.RightToLeft;
        font.shape(buffer);
        var infos = buffer.GetGlyphInfoSpan();
        var positions = buffer.GetGlyphPositionSpan();
        for (var at = 0; at < infos.Length; at++)
        {
            // Letters are kept as they are read, also where they come out from left to right.
            var i = runsLeft ? infos.Length - 1 - at : at;
            var letter = letters[(int)infos[i].Cluster];
            var isSpace = letter is ' ' or '\t' or '\u00A0';
            shaped.Add(new ShapedLetter
            {
                font = font,
                glyph = (ushort)infos[i].Codepoint,
                letter = start + (int)infos[i].Cluster,
                span = span,
                size = size,
                advance = Font.toSize(positions[i].XAdvance, size) + (runsLeft ? 0 : style.letterSpacing * size),
                offset = new(Font.toSize(positions[i].XOffset, size), Font.toSize(positions[i].YOffset, size)),
                isSpace = isSpace,
                isVisible = !isSpace,
                runsLeft = runsLeft,
                breaksAfter = letter is ' ' or '\t' or '-' or '/' or '\u2013' or '\u2014'
                    && !bindsWords(letters, (int)infos[i].Cluster) || (font.isForeign && isWord(letters, (int)infos[i].Cluster)),
            });
        }
    }

    // Chinese and Japanese have no blanks: a line may end after each letter, but no mark begins the next.
    private static bool isWord(ReadOnlySpan<char> letters, int at) =>
        letters[at] is >= '\u2E80' and < '\uA000' or >= '\uFF00' and < '\uFFF0'
        && (at + 1 >= letters.Length
            || letters[at + 1] is not ('、' or '。' or '」' or '』' or '）' or '】' or '》' or '，' or '！' or '？' or '：' or '；' or 'ー'));

    // What makes one emoji of several, or says how their neighbours are joined.
    private static bool isJoiner(char letter) => letter is '\u200C' or '\u200D' or '\uFE0F';

    // Articles and short Russian prepositions stay with the word that they belong to, and a dash with the one before it.
    private static bool bindsWords(ReadOnlySpan<char> letters, int space)
    {
        if (letters[space] != ' ' || space == 0)
            return false;
        if (space + 2 < letters.Length && letters[space + 1] is '\u2013' or '\u2014' && letters[space + 2] == ' ')
            return true;
        var word = letters[(letters[..space].LastIndexOf(' ') + 1)..space];
        if (word.Length is 0 or > 3)
            return false;
        Span<char> spaced = stackalloc char[] { ' ', ' ', ' ', ' ', ' ' };
        word.CopyTo(spaced[1..]);
        return (word.Length == 1 && char.IsLetter(word[0]))
            || _leadingWords.AsSpan().Contains(spaced[..(word.Length + 2)], StringComparison.OrdinalIgnoreCase);
    }

    // Answers null for what can't be shown at all.
    private static Font? fontAt(ReadOnlySpan<char> letters, Font wanted, out int length)
    {
        length = 1;
        int codePoint = letters[0];
        if (char.IsHighSurrogate(letters[0]) && letters.Length > 1 && char.IsLowSurrogate(letters[1]))
        {
            codePoint = char.ConvertToUtf32(letters[0], letters[1]);
            length = 2;
        }
        if (codePoint is ' ' or '\t' or '\u00A0')
            return wanted;
        if (codePoint < ' ' || CharUnicodeInfo.GetUnicodeCategory(codePoint) is UnicodeCategory.Format or UnicodeCategory.Surrogate
            || codePoint is >= 0xFE00 and <= 0xFE0F)
            return null;
        return Fonts.current.find(wanted, codePoint);
    }
}
