namespace Velmora.Engine;

/// <summary>Brings the letters of a line, which are kept as they are read, into the order in which they stand from left to right.</summary>
internal static class TextDirection
{
    /// <summary>Whether the first letter that has a direction is read from right to left.</summary>
    internal static bool beginsRight(ReadOnlySpan<ShapedLetter> letters, List<char> text)
    {
        foreach (ref readonly var letter in letters)
            if (letter.runsLeft || isLeftToRight(letter, text))
                return letter.runsLeft;
        return false;
    }

    /// <summary>The places in the line of its letters, from left to right.</summary>
    internal static int[] sort(ReadOnlySpan<ShapedLetter> line, List<char> text, bool beginsRight)
    {
        var end = line.Length;
        while (end > 0 && line[end - 1].isSpace)
            end--;
        // Blanks and marks go with the letters around them, or with the line where these differ. Numbers are read from the left everywhere.
        var levels = new int[line.Length];
        int own = beginsRight ? 1 : 0, last = own;
        for (var i = 0; i < end;)
        {
            var next = i;
            while (next < end && !line[next].runsLeft && !isLeftToRight(line[next], text))
                next++;
            var following = next == end ? own : levelOf(line[next], text, last, beginsRight);
            for (; i < next; i++)
                levels[i] = last == following ? last : last != 0 && following != 0 ? 1 : 0;
            if (i < end)
                levels[i++] = last = following;
        }

        var order = Enumerable.Range(0, line.Length).ToArray();
        for (var level = 2; level > 0; level--)
            for (var i = 0; i < end; i++)
            {
                var start = i;
                while (i < end && levels[i] >= level)
                    i++;
                Array.Reverse(order, start, i - start);
            }
        return order;
    }

    private static int levelOf(in ShapedLetter letter, List<char> text, int before, bool beginsRight) =>
        letter.runsLeft ? 1 : beginsRight || (before != 0 && char.IsDigit(text[letter.letter])) ? 2 : 0;

    private static bool isLeftToRight(in ShapedLetter letter, List<char> text) =>
        !letter.runsLeft && !letter.isEllipsis && letter.letter < text.Count && char.IsLetterOrDigit(text[letter.letter]);
}
