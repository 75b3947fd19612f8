using System.Text;

namespace Velmora.Engine;

/// <summary>
/// Tells which letters of a text are read from the right, and brings those of a line into the order in which they stand. Brackets,
/// blanks and marks go with the letters around them, as Unicode's bidirectional algorithm has it; names put into a sentence are kept
/// apart from it by the letters that Unicode has for that.
/// </summary>
internal ref struct TextDirection
{
    /// <summary>Before and after a name whose own direction is to change nothing around it.</summary>
    internal const char apart = '\u2068', apartEnd = '\u2069';

    private const char leftApart = '\u2066', rightApart = '\u2067';

    // More nobody can read, and whoever writes it must not make the program deep.
    private const int deepest = 60;

    private readonly ReadOnlySpan<char> _text;
    private readonly byte[] _levels;

    private TextDirection(ReadOnlySpan<char> text, byte[] levels)
    {
        _text = text;
        _levels = levels;
    }

    /// <summary>
    /// For each letter how deep it lies in parts that are read the other way: even numbers are read from the left, odd ones from the
    /// right. Null where everything is read from the left.
    /// </summary>
    /// <param name="text">The whole text.</param>
    /// <param name="isWritten">Whether the first letter decides where lines begin. Otherwise they begin at the left.</param>
    /// <param name="beginsRight">Whether lines begin at the right.</param>
    internal static byte[]? resolve(ReadOnlySpan<char> text, bool isWritten, out bool beginsRight)
    {
        beginsRight = false;
        if (!LetterKinds.mayRunLeft(text))
            return null;
        var direction = new TextDirection(text, new byte[text.Length]);
        beginsRight = isWritten && direction.beginsRightAt(0);
        for (var at = 0; at < text.Length;)
        {
            var length = text[at..].IndexOf('\n');
            var end = length < 0 ? text.Length : at + length;
            direction.read(at, end, beginsRight ? 1 : 0, false);
            if (end < text.Length)
                direction._levels[end] = (byte)(beginsRight ? 1 : 0);
            at = end + 1;
        }
        return direction._levels;
    }

    /// <summary>The places in the line of its letters, from left to right.</summary>
    internal static int[] sort(ReadOnlySpan<ShapedLetter> line, bool beginsRight)
    {
        var levels = new int[line.Length];
        var highest = 0;
        for (var i = 0; i < line.Length; i++)
            highest = Math.Max(highest, levels[i] = line[i].level);
        // Blanks at its end stand where the next letter would.
        for (var i = line.Length - 1; i >= 0 && line[i].isSpace; i--)
            levels[i] = beginsRight ? 1 : 0;
        var order = Enumerable.Range(0, line.Length).ToArray();
        for (var level = highest; level > 0; level--)
            for (var i = 0; i < line.Length; i++)
            {
                var start = i;
                while (i < line.Length && levels[i] >= level)
                    i++;
                Array.Reverse(order, start, i - start);
            }
        return order;
    }

    // Whether the first letter that has a direction is read from the right; what is kept apart doesn't count.
    private readonly bool beginsRightAt(int start)
    {
        var depth = 0;
        for (var at = start; at < _text.Length && depth >= 0; at++)
            if (_text[at] is >= leftApart and <= apart)
                depth++;
            else if (_text[at] == apartEnd)
                depth--;
            else if (depth == 0 && kindAt(at) is var kind and <= LetterKind.Arabic)
                return kind != LetterKind.Left;
        return false;
    }

    private readonly LetterKind kindAt(int at) =>
        Rune.DecodeFromUtf16(_text[at..], out var rune, out _) == System.Buffers.OperationStatus.Done
            ? LetterKinds.of(rune.Value)
            : LetterKind.Mark;

    /// <summary>Sets the levels up to the end of a line, or of a part that is kept apart, and answers where that is.</summary>
    private readonly int read(int at, int end, int level, bool isApart)
    {
        List<int> places = [];
        List<LetterKind> kinds = [];
        for (; at < end && !(isApart && _text[at] == apartEnd); at++)
        {
            places.Add(at);
            if (_text[at] is not (>= leftApart and <= apart) || level > deepest)
            {
                kinds.Add(_text[at] == apartEnd ? LetterKind.Neutral : kindAt(at));
                continue;
            }
            kinds.Add(LetterKind.Neutral);
            var runsLeft = _text[at] == rightApart || (_text[at] == apart && beginsRightAt(at + 1));
            at = read(at + 1, end, runsLeft ? (level + 1) | 1 : (level + 2) & ~1, true);
            if (at == end)
                break;
            places.Add(at);
            kinds.Add(LetterKind.Neutral);
        }
        settle(kinds, places, level % 2 == 0 ? LetterKind.Left : LetterKind.Right);
        for (var i = 0; i < places.Count; i++)
            _levels[places[i]] = (byte)(kinds[i] switch
            {
                LetterKind.Left => level + level % 2,
                LetterKind.Right => level + 1 - level % 2,
                _ => level + 2 - level % 2,
            });
        return at;
    }

    /// <summary>Leaves only letters that are read from the left or from the right, and digits.</summary>
    private readonly void settle(List<LetterKind> kinds, List<int> places, LetterKind around)
    {
        var before = around;
        for (var i = 0; i < kinds.Count; i++)
            before = kinds[i] = kinds[i] == LetterKind.Mark ? before : kinds[i];
        settleNumbers(kinds, around);
        settleBrackets(kinds, places, around);
        for (var i = 0; i < kinds.Count;)
        {
            var next = i;
            while (next < kinds.Count && kinds[next] == LetterKind.Neutral)
                next++;
            var left = i == 0 ? around : sideOf(kinds[i - 1]);
            var right = next == kinds.Count ? around : sideOf(kinds[next]);
            for (; i < next; i++)
                kinds[i] = left == right ? left : around;
            i++;
        }
    }

    private static void settleNumbers(List<LetterKind> kinds, LetterKind around)
    {
        var last = around;
        for (var i = 0; i < kinds.Count; i++)
            if (kinds[i] <= LetterKind.Arabic)
                last = kinds[i];
            else if (kinds[i] == LetterKind.Digit && last == LetterKind.Arabic)
                kinds[i] = LetterKind.ArabicDigit;
        for (var i = 1; i < kinds.Count - 1; i++)
            if (kinds[i - 1] == kinds[i + 1] && ((kinds[i] == LetterKind.Sign && kinds[i - 1] == LetterKind.Digit)
                || (kinds[i] == LetterKind.Separator && kinds[i - 1] is LetterKind.Digit or LetterKind.ArabicDigit)))
                kinds[i] = kinds[i - 1];
        for (var i = 0; i < kinds.Count; i++)
        {
            var next = i;
            while (next < kinds.Count && kinds[next] == LetterKind.Unit)
                next++;
            if (next == i)
                continue;
            var isOfNumber = (i > 0 && kinds[i - 1] == LetterKind.Digit) || (next < kinds.Count && kinds[next] == LetterKind.Digit);
            for (; i < next; i++)
                kinds[i] = isOfNumber ? LetterKind.Digit : LetterKind.Neutral;
        }
        last = around;
        for (var i = 0; i < kinds.Count; i++)
        {
            if (kinds[i] == LetterKind.Arabic)
                kinds[i] = LetterKind.Right;
            else if (kinds[i] is LetterKind.Sign or LetterKind.Separator)
                kinds[i] = LetterKind.Neutral;
            else if (kinds[i] == LetterKind.Digit && last == LetterKind.Left)
                kinds[i] = LetterKind.Left;
            if (kinds[i] <= LetterKind.Right)
                last = kinds[i];
        }
    }

    // A pair goes with what it holds, if that is read like the text around it; else with what comes before it, if that fits.
    private readonly void settleBrackets(List<LetterKind> kinds, List<int> places, LetterKind around)
    {
        foreach (var (start, end) in findBrackets(kinds, places))
        {
            var inside = kinds.GetRange(start + 1, end - start - 1).FindAll(static x => x != LetterKind.Neutral);
            if (inside.Count == 0)
                continue;
            var before = start == 0 ? -1 : kinds.FindLastIndex(start - 1, static x => x != LetterKind.Neutral);
            var isLikeAround = before < 0 || inside.Exists(x => sideOf(x) == around);
            kinds[start] = kinds[end] = isLikeAround ? around : sideOf(kinds[before]);
        }
    }

    private readonly List<(int start, int end)> findBrackets(List<LetterKind> kinds, List<int> places)
    {
        List<int> open = [];
        List<(int start, int end)> pairs = [];
        for (var i = 0; i < kinds.Count; i++)
        {
            var letter = kinds[i] == LetterKind.Neutral ? _text[places[i]] : default;
            if (letter is '(' or '[' or '{')
                open.Add(i);
            if (letter is not (')' or ']' or '}'))
                continue;
            var start = open.Count - 1;
            while (start >= 0 && letter - _text[places[open[start]]] is not (1 or 2))
                start--;
            if (start < 0)
                continue;
            pairs.Add((open[start], i));
            open.RemoveRange(start, open.Count - start);
        }
        pairs.Sort();
        return pairs;
    }

    private static LetterKind sideOf(LetterKind kind) => kind == LetterKind.Left ? LetterKind.Left : LetterKind.Right;
}
