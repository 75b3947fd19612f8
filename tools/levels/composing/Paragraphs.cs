namespace Velmora.Tools.Levels.Composing;

/// <summary>The texts that levels are composed from.</summary>
public static class Paragraphs
{
    public static string readBuiltIn(string name)
    {
        using var reader = new StreamReader(typeof(Paragraphs).Assembly.GetManifestResourceStream(name)!);
        return reader.ReadToEnd();
    }

    /// <summary>The lines of each paragraph; an empty line parts two.</summary>
    public static IEnumerable<List<string>> split(string text) => text.ReplaceLineEndings("\n")
        .Split("\n\n", StringSplitOptions.RemoveEmptyEntries)
        .Select(static paragraph => paragraph.Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries).ToList());
}
