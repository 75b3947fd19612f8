namespace Velmora.Tools.Levels.Composing;

/// <summary>One thing that an idea puts on the field.</summary>
/// <param name="place">Where: heart, side, top, foot, same, or beside, above and around what came before.</param>
/// <param name="pattern">How it is spread over that place.</param>
/// <param name="token">
/// What: a letter of level drawings with all that follows it. ? is a colour, {1-3} a strength that grows with the difficulty.
/// </param>
/// <param name="content">What lies under a trellis.</param>
public sealed record Step(string place, string pattern, string token, string content, int least, int most)
{
    /// <summary>The letters of all elements that it brings.</summary>
    public IEnumerable<char> kinds => pattern switch
    {
        "key" => "kE",
        "trellis" => token[..1] + content[..1].Trim('b', 'h', 'r', 'z'),
        _ => token[..1].Trim('b', 'h', 'r'),
    };

    public static Step read(string line)
    {
        var words = line.Split(' ').ToList();
        if (words is ["key"])
            return new Step("top", "key", "k", "", 1, 2);
        var (least, most) = (1, int.MaxValue);
        if (words.Count > 3 && char.IsDigit(words[^1][0]))
        {
            var ends = words[^1].Split('-');
            (least, most) = (int.Parse(ends[0]), int.Parse(ends[^1]));
            words.RemoveAt(words.Count - 1);
        }
        return words is [var place, var pattern, var token, .. { Count: <= 1 } content]
            ? new Step(place, pattern, token, string.Concat(content), least, most)
            : throw new FormatException($"'{line}' is no step of an idea.");
    }
}
