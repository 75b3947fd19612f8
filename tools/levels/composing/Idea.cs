namespace Velmora.Tools.Levels.Composing;

/// <summary>What a level is about: what lies where on its outline, and the goals that follow from it.</summary>
/// <param name="text">One sentence.</param>
/// <param name="steps">What is put on the field, in that order.</param>
/// <param name="goals">As in a drawing; a count can be "all" or "*", which stands for as many as take as long as the other goals.</param>
/// <param name="settings">Those of a drawing that go with it, such as "ice 9".</param>
public sealed record Idea(
    string text, IReadOnlyList<Step> steps, IReadOnlyList<string> goals, IReadOnlyList<string> settings, bool isBonus)
{
    private const string BONUS = "bonus";
    private const string CRYSTALS = "collect CRYSTAL 99";

    /// <summary>Where an idea has nothing better to ask for.</summary>
    private const string ANY_GEMS = "collect ? *";

    public const int MOST_GOALS = 3;

    private const string FIRST = "from ";

    /// <summary>The level that brings it for the first time, and teaches it. Only twists have one.</summary>
    public int first { get; init; }

    /// <summary>The letters of its elements.</summary>
    public IReadOnlySet<char> kinds { get; } = steps.SelectMany(static step => step.kinds).ToHashSet();

    public static List<Idea> readAll(string text) =>
    [
        .. Paragraphs.split(text).Skip(1).Select(static paragraph =>
        {
            var lines = paragraph.Skip(1).Select(static line => line.Trim()).ToList();
            var isBonus = lines.Remove(BONUS);
            var first = lines.Find(static line => line.StartsWith(FIRST, StringComparison.Ordinal));
            lines.Remove(first ?? "");
            return new Idea(paragraph[0], [.. lines.Where(static line => !isGoal(line) && !isSetting(line)).Select(Step.read)],
                isBonus ? [CRYSTALS] : [.. lines.Where(isGoal)], [.. lines.Where(isSetting)], isBonus)
            {
                first = int.Parse(first?[FIRST.Length..] ?? "0"),
            };
        }),
    ];

    /// <summary>This idea with a twist, whose goals take the place of gems of any colour. Null where there is no room for them.</summary>
    public Idea? with(Idea twist)
    {
        List<string> all = [.. goals.Where(goal => twist.goals.Count == 0 || goal != ANY_GEMS), .. twist.goals];
        return isBonus || all.Count > MOST_GOALS || all.DistinctBy(Twists.nameOf).Count() < all.Count
            ? null
            : this with { steps = [.. steps, .. twist.steps], goals = all, settings = [.. settings, .. twist.settings] };
    }

    public static bool isGoal(string line) => line.Split(' ')[0] is "remove" or "collect";

    private static bool isSetting(string line) => line.Split(' ')[0] is "colors" or "ice" or "double-ice";
}
