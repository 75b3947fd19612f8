/*
 * Breaks shaped letters into lines, shrinks or cuts them to suit a rectangle, and gives each
 * letter its place. shape must come first, since it fills the letters; measure then answers a
 * size, while arrange runs fit, breakLines, cut or balance, and place in that order. Advances and
 * line metrics stay at full size, so limits are divided by the scale, which enters the places at
 * the end. Cutting changes the letters themselves, so _isCut makes the next measure or arrange
 * shape them anew.
 */
using System.Numerics;
using System.Runtime.InteropServices;

namespace Velmora.Engine;

/// <summary>Shaped text broken into lines and put into a rectangle.</summary>
internal sealed class TextLayout
{
    /// <summary>A last line that is shorter, as a part of the longest one, looks lost.</summary>
    private const float SHORT_LINE = 0.4f;

    private readonly List<ShapedLetter> _letters = [];
    private List<TextLine> _lines = [];
    /// <summary>
    /// Swapped with _lines during measure, so that asking for a size doesn't overwrite the arranged
    /// lines.
    /// </summary>
    private List<TextLine> _measuredLines = [];
    private TextStyle _style = new();
    /// <summary>
    /// Tells about the latest breakLines only; fit and balance turn down a width that splits a
    /// word.
    /// </summary>
    private bool _hasBrokenWord;
    private bool _isCut;

    internal RichText source { get; } = new();

    internal Span<ShapedLetter> letters => CollectionsMarshal.AsSpan(_letters);

    internal Span<TextLine> lines => CollectionsMarshal.AsSpan(_lines);

    /// <summary>Whether the letters stand in their places.</summary>
    internal bool isArranged { get; private set; }

    /// <summary>Whether some of it is read from right to left.</summary>
    internal bool hasRightToLeft => source.levels != null;

    /// <summary>How much the text was shrunk to fit, 1 for not at all.</summary>
    internal float scale { get; private set; } = 1;

    /// <summary>What the letters cover, from the top of the first line to the bottom of the last.</summary>
    internal Rect bounds { get; private set; }

    internal void shape(string text, TextStyle style, float size, bool hasTags)
    {
        _style = style;
        source.parse(text, size, hasTags);
        TextShaper.shape(source, style, _letters);
        _isCut = false;
        isArranged = false;
    }

    /// <summary>The size of the text at its full size when lines may be that wide.</summary>
    internal Vector2 measure(float width)
    {
        restore();
        (_lines, _measuredLines) = (_measuredLines, _lines);
        breakLines(width);
        var measured = size;
        (_lines, _measuredLines) = (_measuredLines, _lines);
        return measured;
    }

    /// <summary>Puts the letters into their places.</summary>
    /// <param name="isWritten">Whether somebody may be writing it, and wants each word to stay where it is.</param>
    internal void arrange(Rect space, Alignment alignment, bool wraps, float smallest, TextOverflow overflow, bool isWritten)
    {
        restore();
        var width = wraps ? space.width : float.PositiveInfinity;
        scale = fit(space.size, width, smallest);
        // fit may have tried another scale last, so lines are broken again for the chosen one.
        // Advances are at full size: a width of 300 at scale 0.5 holds 600.
        breakLines(width / scale);
        if (overflow != TextOverflow.StickOut)
            cut(space.size / scale, overflow);
        else if (alignment.share().X == 0.5f || (!isWritten && endsInShortLine()))
            balance(width / scale);
        place(space, alignment.share());
        isArranged = true;
    }

    // What was cut off for one size may have room in the next.
    private void restore()
    {
        if (!_isCut)
            return;
        // Cutting zeroes advances, hides letters and may add dots; shaping the source again undoes
        // all three.
        TextShaper.shape(source, _style, _letters);
        _isCut = false;
        isArranged = false;
    }

    private Vector2 size
    {
        get
        {
            float width = 0, height = 0;
            foreach (var line in lines)
            {
                width = Math.Max(width, line.width);
                height += line.height * _style.lineSpacing;
            }
            // The last line counts without gap and spacing: with ascent 8, descent 2, gap 1 and
            // spacing 1, two lines take 11 + 10 = 21.
            if (_lines.Count > 0)
                height -= _lines[^1].height * _style.lineSpacing - _lines[^1].ascent - _lines[^1].descent;
            return new Vector2(width, height);
        }
    }

    private float fit(Vector2 space, float width, float smallest)
    {
        if (smallest >= 1 || isFitting(1))
            return 1;
        // low is a scale that fitted, or else smallest, which is returned even if the text is too
        // large there. From 0.5 to 1, seven halvings leave a step of about 0.004.
        float low = smallest, high = 1;
        for (var i = 0; i < 7; i++)
        {
            var middle = (low + high) / 2;
            if (isFitting(middle))
                low = middle;
            else
                high = middle;
        }
        return low;

        bool isFitting(float tried)
        {
            breakLines(width / tried);
            var needed = size * tried;
            // A split word counts as not fitting, so text shrinks before words are torn. cut
            // allows the same extra height, so lines that pass here aren't dropped there.
            return !_hasBrokenWord && needed.X <= space.X + 0.5f && needed.Y <= space.Y * 1.02f + 0.5f;
        }
    }

    private void breakLines(float width)
    {
        _lines.Clear();
        _hasBrokenWord = false;
        var all = letters;
        int start = 0, breakAt = -1;
        var x = 0f;
        for (var i = 0; i < all.Length; i++)
        {
            ref var letter = ref all[i];
            // Blanks may hang over the end, and i > start gives each line at least one letter,
            // however narrow the width.
            if (!letter.isSpace && x + letter.advance > width + 0.01f && i > start)
            {
                _hasBrokenWord |= breakAt < 0;
                var end = breakAt < 0 ? i : breakAt;
                addLine(start, end);
                start = end;
                breakAt = -1;
                x = 0;
                // Letters after the break place move to the new line and are counted again: with
                // advances of 10 and a width of 45, "ab cd" overflows at d, breaks after the blank
                // and carries c over, so x is 10.
                for (var moved = start; moved < i; moved++)
                    x += all[moved].advance;
            }
            x += letter.advance;
            if (letter.endsLine)
            {
                addLine(start, i + 1);
                start = i + 1;
                breakAt = -1;
                x = 0;
            }
            else if (letter.breaksAfter)
                breakAt = i + 1;
        }
        // Text that ends in a line break gets an empty last line, whose start is all.Length.
        // Without letters there is no line at all.
        if (start < all.Length || (all.Length > 0 && all[^1].endsLine))
            addLine(start, all.Length);
    }

    private bool endsInShortLine()
    {
        var longest = 0f;
        foreach (var line in lines)
            longest = Math.Max(longest, line.width);
        return _lines.Count > 1 && _lines[^1].width < longest * SHORT_LINE;
    }

    // Lines are about equally long, so that no single word stands below a full line.
    private void balance(float width)
    {
        if (_lines.Count < 2 || _hasBrokenWord || float.IsInfinity(width))
            return;
        var count = _lines.Count;
        // Looks for the narrowest width that needs no more lines than the full one and splits no
        // word. high always meets that, but the last trial may not, so lines are broken once more
        // for high.
        float low = 0, high = width;
        for (var i = 0; i < 7; i++)
        {
            var middle = (low + high) / 2;
            breakLines(middle);
            if (_lines.Count > count || _hasBrokenWord)
                low = middle;
            else
                high = middle;
        }
        breakLines(high);
    }

    private void addLine(int start, int end)
    {
        var all = letters;
        var line = new TextLine { start = start, end = end };
        // A line without letters is as high as the end of the one before.
        var first = Math.Min(start, all.Length - 1);
        // Runs at least once, so that an empty line gets its metrics too. The list must not be
        // empty, or first would be -1; breakLines sees to that.
        for (var i = first; i < Math.Max(end, first + 1); i++)
        {
            ref var letter = ref all[i];
            line.ascent = Math.Max(line.ascent, letter.font.ascent * letter.size);
            line.descent = Math.Max(line.descent, letter.font.descent * letter.size);
            line.gap = Math.Max(line.gap, letter.font.gap * letter.size);
            line.capHeight = Math.Max(line.capHeight, letter.font.capHeight * letter.size);
        }
        // Trailing blanks and the line break stay in the line but not in its width, so they don't
        // shift aligned text.
        var last = end;
        while (last > start && all[last - 1].isSpace)
            last--;
        for (var i = start; i < last; i++)
            line.width += all[i].advance;
        // TextShaper.shapeRun adds spacing after each letter of such a font; behind the last one
        // it would only widen the line.
        if (last > start && !all[last - 1].font.isForeign)
            line.width -= _style.letterSpacing * all[last - 1].size;
        _lines.Add(line);
    }

    private void cut(Vector2 space, TextOverflow overflow)
    {
        var kept = 0;
        // The first line is kept however low the space is. Gap and spacing are added after the
        // test, so the last line needs no room for them.
        for (var height = 0f; kept < _lines.Count; kept++)
        {
            height += _lines[kept].ascent + _lines[kept].descent;
            if (kept > 0 && height > space.Y * 1.02f + 0.5f)
                break;
            height += _lines[kept].height * _style.lineSpacing - _lines[kept].ascent - _lines[kept].descent;
        }
        var isCut = kept < _lines.Count;
        for (var i = kept; i < _lines.Count; i++)
            hide(_lines[i].start, _lines[i].end);
        _lines.RemoveRange(kept, _lines.Count - kept);
        // Once lines below are gone, the last kept one is shortened even if it fits, so that dots
        // can show it.
        for (var i = 0; i < _lines.Count; i++)
            if (_lines[i].width > space.X + 0.5f || (isCut && i == _lines.Count - 1))
                shorten(i, space.X, overflow);
    }

    private void shorten(int index, float width, TextOverflow overflow)
    {
        _isCut = true;
        var line = _lines[index];
        var all = letters;
        var dots = 0f;
        ShapedLetter dot = default;
        if (overflow == TextOverflow.Ellipsis && line.end > line.start)
        {
            dot = ellipsis(all[line.start]);
            dots = dot.advance;
        }
        var x = 0f;
        var end = line.start;
        while (end < line.end && x + all[end].advance + dots <= width)
            x += all[end++].advance;
        while (end > line.start && all[end - 1].isSpace)
            x -= all[--end].advance;
        hide(end, line.end);
        // What is read from the right would stand left of what is left of it.
        for (var i = end; i < line.end; i++)
            all[i].advance = 0;
        if (dots > 0)
        {
            // The first letter left out gives the dots its slot and its source index, by which
            // TextCaret finds places. Where the whole line stays, a slot is inserted and later
            // lines move up by one; all must not be used after that.
            if (end < line.end)
                all[end] = dot with { letter = all[end].letter };
            else
            {
                _letters.Insert(end, dot with { letter = line.end < _letters.Count ? _letters[line.end].letter : source.letters.Count });
                line.end++;
                foreach (ref var later in lines[(index + 1)..])
                {
                    later.start++;
                    later.end++;
                }
            }
        }
        _lines[index] = line with { width = x + dots };
    }

    private ShapedLetter ellipsis(ShapedLetter like)
    {
        // Without a font for the dots the answer has an advance of 0, and shorten then adds none.
        var font = Fonts.current.findOwn(like.font, "\u2026");
        if (font == null)
            return default;
        var buffer = Fonts.current.buffer;
        buffer.ClearContents();
        buffer.AddUtf16("\u2026");
        buffer.GuessSegmentProperties();
        font.shape(buffer);
        return like with
        {
            font = font,
            glyph = (ushort)buffer.GetGlyphInfoSpan()[0].Codepoint,
            advance = Font.toSize(buffer.GetGlyphPositionSpan()[0].XAdvance, like.size),
            offset = default,
            isSpace = false,
            isVisible = true,
            isEllipsis = true,
            level = (byte)(source.beginsRight ? 1 : 0),
        };
    }

    private void hide(int start, int end)
    {
        _isCut = true;
        for (var i = start; i < end; i++)
            letters[i].isVisible = false;
    }

    private void place(Rect space, Vector2 share)
    {
        if (_lines.Count == 0)
        {
            // The bounds shrink to the aligned point, from which TextCaret.placeOf sets the caret
            // of an empty text.
            bounds = new Rect(space.x + space.width * share.X, space.y + space.height * (1 - share.Y), 0, 0);
            return;
        }
        var full = size * scale;
        // Y grows upwards: in a space from 0 to 100, text 40 high has its top at 100 for a share
        // of 0 and at 40 for a share of 1.
        var top = space.y + space.height - (space.height - full.Y) * share.Y;
        if (share.Y == 0.5f)
            top = centeredTop(space, full.Y);
        var all = letters;
        var placed = lines;
        var baseline = top;
        var left = float.MaxValue;
        foreach (ref var line in placed)
        {
            baseline -= line.ascent * scale;
            var x = space.x + (space.width - line.width * scale) * share.X;
            left = Math.Min(left, x);
            line.place = new Vector2(x, baseline);
            // The list stays in reading order; order names its letters from left to right, so x
            // grows along order while places go to the letters it names.
            var order = hasRightToLeft ? TextDirection.sort(all[line.start..line.end], source.beginsRight) : null;
            // Blanks at the end of what begins at the right hang over to the left, as others do to the right.
            for (var i = line.end - 1; source.beginsRight && i >= line.start && all[i].isSpace; i--)
                x -= all[i].advance * scale;
            for (var i = line.start; i < line.end; i++)
            {
                var at = order == null ? i : line.start + order[i - line.start];
                all[at].place = new Vector2(x, baseline) + all[at].offset * scale;
                x += all[at].advance * scale;
            }
            baseline -= (line.height * _style.lineSpacing - line.ascent) * scale;
        }
        bounds = new Rect(left, top - full.Y, full.X, full.Y);
    }

    // The eye takes the middle between the top of the capitals and the last baseline, not that of the font's own box.
    private float centeredTop(Rect space, float height)
    {
        // With ascent 8, capitals 6, descent 2 and height 10, above and below are both 2: the top
        // stands 5 over the middle, the capitals reach 3 over it and the baseline lies 3 under it.
        Vector2 above = new(0, (_lines[0].ascent - _lines[0].capHeight) * scale), below = new(0, _lines[^1].descent * scale);
        return space.center.Y + (height - above.Y - below.Y) / 2 + above.Y;
    }
}
