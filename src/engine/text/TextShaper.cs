using System.Buffers;
using System.Globalization;
using System.Runtime.InteropServices;
using System.Text;
using HarfBuzzSharp;

namespace Velmora.Engine;

/// <summary>Turns letters into glyphs with their widths, each from the first font that has it.</summary>
internal static class TextShaper
{
    private const float _iconHeight = 1.05f;

    // Chinese has no blanks, and looking at all of a long text for each letter would take its time.
    private const int _longestWord = 40;
    private const char _key = '\u20E3';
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
                new ShapedLetter
                {
                    font = wanted,
                    letter = span.start,
                    span = index,
                    size = span.size,
                    advance = width,
                    isVisible = true,
                    level = text.levels?[span.start] ?? 0,
                });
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
            while (font != null && next < end && goesOn(text, font, at, next)
                && fontAt(letters[next..end], wanted, out length) == font)
                next += length;
            if (font != null)
                shapeRun(letters[at..next], at, index, font, text.levels?[at] ?? 0, span.size, style, shaped);
            at = next;
        }
    }

    // What is shaped in one go has one direction, and one script with its own rules.
    private static bool goesOn(RichText text, Font font, int start, int next)
    {
        if (text.letters[next] == '\n' || (text.levels is { } levels && levels[next] != levels[start]))
            return false;
        if (!font.isForeign)
            return true;
        var letters = CollectionsMarshal.AsSpan(text.letters);
        Script before = scriptAt(letters[start..]), after = scriptAt(letters[next..]);
        return before == after || before == Script.Common || after == Script.Common || after == Script.Inherited;
    }

    private static Script scriptAt(ReadOnlySpan<char> letters) => UnicodeFunctions.Default.GetScript((uint)firstOf(letters).Value);

    private static void shapeRun(ReadOnlySpan<char> letters, int start, int span, Font font, byte level, float size,
        TextStyle style, List<ShapedLetter> shaped)
    {
        var buffer = Fonts.current.buffer;
        buffer.ClearContents();
        buffer.AddUtf16(letters);
        var runsLeft = level % 2 != 0;
        buffer.Direction = runsLeft ? Direction.RightToLeft : Direction.LeftToRight;
        buffer.GuessSegmentProperties();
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
                advance = Font.toSize(positions[i].XAdvance, size) + (font.isForeign ? 0 : style.letterSpacing * size),
                offset = new(Font.toSize(positions[i].XOffset, size), Font.toSize(positions[i].YOffset, size)),
                isSpace = isSpace,
                isVisible = !isSpace,
                level = level,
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

    /// <summary>Whether it is never seen itself, but makes one emoji of several or says how its neighbours are joined.</summary>
    internal static bool isJoiner(int letter) =>
        letter is 0x200C or 0x200D or >= 0xFE00 and <= 0xFE0F or >= 0xE0020 and <= 0xE007F;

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

    // Answers null for what can't be shown at all, or not yet.
    private static Font? fontAt(ReadOnlySpan<char> letters, Font wanted, out int length)
    {
        length = 1;
        if (isBlank(letters[0]))
            return wanted;
        if (!isSeen(letters))
            return null;
        var fonts = Fonts.current;
        if (isKey(letters, out length))
            return keyFontAt(letters[..length], wanted, out length);
        length = lengthAt(letters, false);
        if (fonts.findOwn(wanted, letters[..length]) is { } own)
            return own;
        // Letters of one word are joined only where all come from one font.
        length = foreignWordAt(letters, wanted);
        var word = letters[..length];
        if (!fonts.isForeignKnown(word))
            return null;
        if (fonts.findForeign(word) is { } font)
            return font;
        length = lengthAt(letters, true);
        return fonts.findForeign(letters[..length]) ?? fonts.foreignOf(firstOf(letters)) ?? wanted;
    }

    // A digit in a key is one emoji, although the game's own fonts have the digit.
    private static bool isKey(ReadOnlySpan<char> letters, out int length)
    {
        length = letters.Length > 1 && letters[1] == '\uFE0F' ? 3 : 2;
        return letters.Length >= length && letters[length - 1] == _key;
    }

    // Without a font for it the digit stands alone.
    private static Font? keyFontAt(ReadOnlySpan<char> letters, Font wanted, out int length)
    {
        length = letters.Length;
        if (!Fonts.current.isForeignKnown(letters[^1..]))
            return null;
        if (Fonts.current.foreignOf(new Rune(_key)) is { } font && font.has(letters))
            return font;
        length = 1;
        return fontAt(letters[..1], wanted, out _);
    }

    private static int foreignWordAt(ReadOnlySpan<char> letters, Font wanted)
    {
        var end = lengthAt(letters, true);
        while (end < Math.Min(letters.Length, _longestWord) && !isBlank(letters[end]) && isSeen(letters[end..])
            && Fonts.current.findOwn(wanted, letters.Slice(end, lengthAt(letters[end..], false))) == null)
            end += lengthAt(letters[end..], true);
        return end;
    }

    // A letter with its accents, and in foreign scripts with what joins it to the next.
    private static int lengthAt(ReadOnlySpan<char> letters, bool isForeign)
    {
        var length = firstOf(letters).Utf16SequenceLength;
        while (length < letters.Length && letters[length] >= '\u0300' && firstOf(letters[length..]) is var next
            && (isJoiner(next.Value) ? isForeign : isAccent(next)))
            length += next.Utf16SequenceLength;
        return length;
    }

    private static bool isAccent(Rune letter) =>
        Rune.GetUnicodeCategory(letter) is UnicodeCategory.NonSpacingMark or UnicodeCategory.SpacingCombiningMark
            or UnicodeCategory.EnclosingMark;

    private static bool isBlank(char letter) => letter is ' ' or '\t' or '\u00A0';

    private static bool isSeen(ReadOnlySpan<char> letters) =>
        letters[0] >= ' ' && letters[0] != _key && !isJoiner(letters[0]) && !char.IsSurrogate(letters[0])
            ? char.GetUnicodeCategory(letters[0]) != UnicodeCategory.Format
            : Rune.DecodeFromUtf16(letters, out var letter, out _) == OperationStatus.Done && letter.Value > 0xFFFF
                && !isJoiner(letter.Value) && Rune.GetUnicodeCategory(letter) != UnicodeCategory.Format;

    private static Rune firstOf(ReadOnlySpan<char> letters)
    {
        Rune.DecodeFromUtf16(letters, out var letter, out _);
        return letter;
    }
}
