namespace Velmora.Tools.Levels.Composing;

/// <summary>What a level is about: what lies where on its outline, and the goals that follow from it.</summary>
/// <param name="text">One sentence.</param>
/// <param name="steps">What is put on the field, in that order.</param>
/// <param name="goals">As in a drawing; a count can be "all" or "*", which stands for as many as take as long as the other goals.</param>
public sealed record Idea(string text, IReadOnlyList<Step> steps, IReadOnlyList<string> goals, bool isBonus)
{
    private const string BONUS = "bonus";
    private const string CRYSTALS = "collect CRYSTAL 99";

    /// <summary>The letters of its elements.</summary>
    public IReadOnlySet<char> kinds { get; } = steps.SelectMany(static step => step.kinds).ToHashSet();

    public static List<Idea> readAll(string text) =>
    [
        .. Paragraphs.split(text).Skip(1).Select(static paragraph =>
        {
            var lines = paragraph.Skip(1).Select(static line => line.Trim()).ToList();
            var isBonus = lines.Remove(BONUS);
            return new Idea(paragraph[0],
                [.. lines.Where(static line => !isGoal(line)).Select(Step.read)], isBonus ? [CRYSTALS] : [.. lines.Where(isGoal)], isBonus);
        }),
    ];

    private static bool isGoal(string line) => line.Split(' ')[0] is "remove" or "collect";
}
