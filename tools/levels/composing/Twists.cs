namespace Velmora.Tools.Levels.Composing;

/// <summary>What can come on top of an idea, and comes back like the elements do: walls, stones, ice that falls in, other goals.</summary>
public static class Twists
{
    public static List<Idea> readAll() => Idea.readAll(Paragraphs.readBuiltIn("twists.txt"));

    /// <summary>How a drawing shows that a level has it: by what is wanted, else by a setting, else by a letter of its field.</summary>
    public static string signOf(Idea twist) =>
        nameOf(twist.goals.LastOrDefault() ?? twist.settings.LastOrDefault() ?? twist.steps[^1].token[..1]);

    /// <summary>A goal or a setting without its counts.</summary>
    public static string nameOf(string line) => string.Join(' ', line.Split(' ').TakeWhile(static word => word is not ("" or "*" or "all") && !char.IsDigit(word[0])));

    public static bool has(string drawing, string sign)
    {
        var parts = drawing.ReplaceLineEndings("\n").Split("\n\n", 2);
        return sign.Length == 1 ? parts[1].Contains(sign[0]) : parts[0].Split('\n').Any(line => nameOf(line) == sign);
    }
}
