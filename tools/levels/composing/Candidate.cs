using Velmora.Engine;
using Velmora.Game.Match3.Elements;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;
using Velmora.Tools.Bot;

namespace Velmora.Tools.Levels.Composing;

/// <summary>One way to fill a place on the road.</summary>
public sealed record Candidate(Idea idea, Outline outline, LevelVO level)
{
    private const int BONUS_MOVES = 15;

    /// <summary>Most of the field has to be there for matches.</summary>
    private const double LEAST_OPEN = 0.5;

    private const int MOST_COLORS = 5;
    private const int MOST_HITS = 3;

    /// <summary>Of chains or wallpaper, where there is no getting at them for long.</summary>
    private const int MOST_BURIED = 2;

    /// <summary>The goals whose counts are the composer's to choose, by their place in the list.</summary>
    public required IReadOnlyList<int> openGoals { get; init; }

    /// <summary>What was added to a level that was there already.</summary>
    public Idea? twist { get; init; }

    public int moves { get; set; }

    /// <summary>How far it is from what a level should be, in the words of <see cref="Judge"/>.</summary>
    public double faults { get; set; }

    /// <summary>Why it can't be taken; null while nothing speaks against it.</summary>
    public string? refusal { get; set; }

    /// <summary>Lays an idea out on an outline. Null where it doesn't fit, or makes a level that can't be played.</summary>
    public static Candidate? make(int id, Idea idea, Outline outline, Band? band, Chance chance)
    {
        if (idea.kinds.Contains(LevelSymbols.DOOR))
        {
            if (outline.hasPortals)
                return null;
            outline = outline.roofed();
        }
        var hardness = RoadPlan.hardnessOf(band);
        var colors = idea.isBonus || chance.happens(0.6 - 0.4 * hardness) ? 4 : 5;
        var sketch = new Sketch(outline, colors, hardness, chance);
        if (!idea.steps.All(sketch.add))
            return null;
        var openGoals = Enumerable.Range(0, idea.goals.Count).Where(goal => idea.goals[goal].EndsWith('*')).ToList();
        return read(id, idea, outline, openGoals,
            [$"moves {BONUS_MOVES}", $"colors {colors}", $"complexity {RoadPlan.complexityOf(band)}", .. idea.settings, .. idea.goals.Select(goal => writeGoal(goal, sketch))], sketch.draw());
    }

    /// <summary>Leaves what a level has as it is, and adds a twist, whose goals take the place of gems. Null where it has no room.</summary>
    public static Candidate? add(int id, Idea twist, Idea idea, Outline outline, LevelVO level, Band band, Chance chance)
    {
        var settings = LevelDrawing.draw(level).Split("\n\n")[0].Split('\n').Where(line => twist.goals.Count == 0 || !isForGems(line)).ToList();
        var goals = settings.FindAll(Idea.isGoal);
        if (goals.Count + twist.goals.Count > Idea.MOST_GOALS || goals.Concat(twist.goals).DistinctBy(Twists.nameOf).Count() < goals.Count + twist.goals.Count
            || Sketch.of(level, outline, RoadPlan.hardnessOf(band), chance) is not { } sketch || !twist.steps.All(sketch.add))
            return null;
        var openGoals = Enumerable.Range(0, twist.goals.Count).Where(goal => twist.goals[goal].EndsWith('*')).Select(goal => goals.Count + goal).ToList();
        return read(id, idea, outline, openGoals, [.. settings, .. twist.settings, .. twist.goals.Select(goal => writeGoal(goal, sketch))], sketch.draw()) is { } candidate
            ? candidate with { twist = twist }
            : null;
    }

    /// <summary>
    /// Makes a level that ends too soon longer: with one more colour, then with things that take one more hit. Answers whether
    /// there was anything to be done.
    /// </summary>
    public bool strengthen()
    {
        if (level.colorLimit < MOST_COLORS)
        {
            level.colorLimit++;
            return true;
        }
        var isStronger = false;
        foreach (var cell in level.gameField!)
        {
            foreach (var element in cell.modifiers ?? [])
                if (ElementTable.of(element.cellModifierType).hitPoints is { areShown: true } limits && element.hp < Math.Min(limits.most, MOST_HITS))
                {
                    element.hp++;
                    isStronger = true;
                }
            if (cell.entity is { hasHp: true, entityType: not EntityTypes.ADDITIONAL_MOVES } piece && piece.hp < MOST_HITS)
            {
                piece.hp++;
                isStronger = true;
            }
        }
        return isStronger;
    }

    private static Candidate? read(int id, Idea idea, Outline outline, List<int> openGoals, List<string> settings, string field)
    {
        var level = new LevelVO();
        LevelDrawing.read(string.Join('\n', settings) + "\n\n" + field, level);
        WaysOut.complete(level);
        return LevelChecker.findFaults(id, level).Count == 0 && isOpen(level) && LevelKinds.of(level).Count <= LevelKinds.MOST && countBuried(level) <= MOST_BURIED && NewPieces.findDryCells(level).Count == 0
            ? new Candidate(idea, outline, level) { openGoals = openGoals }
            : null;
    }

    private static string writeGoal(string goal, Sketch sketch)
    {
        var words = goal.Split(' ');
        return string.Join(' ', words.Select(word => word switch
        {
            "?" => $"{(Target.CollectTypes)LevelSymbols.GEMS.IndexOf(sketch.color)}",
            "*" => guess(words[1]),
            "all" => $"{countAll(sketch, words[1])}",
            _ => word,
        }));
    }

    private static bool isForGems(string setting) =>
        Twists.nameOf(setting) is "collect RED_GEM" or "collect YELLOW_GEM" or "collect BLUE_GEM" or "collect GREEN_GEM" or "collect MAGENTA_GEM";

    private static string guess(string goal) => goal switch
    {
        "?" or "PINK_GEM" => "40",
        "PENCIL" => "25",
        "RAINBOW" => "3",
        "ROCKET" or "JET" or "BOMB" => "6",
        _ => "10",
    };

    private static int countAll(Sketch sketch, string goal) => goal switch
    {
        "CANDLE" => 8 * sketch.count('U'),
        "INGREDIENT_1" => sketch.count('i'),
        "INGREDIENT_2" => 3 * sketch.count('H'),
        "BALL" => sketch.count('q') + sketch.countInJars('q'),
        "COOKIE" => sketch.count('c') + sketch.countInJars('c'),
        "BOMB" => sketch.countInBottles('b'),
        "RAINBOW" => sketch.countInBottles('r'),
        "MULTICOLOR_GEM" => sketch.count('*'),
        _ => throw new FormatException($"Nobody knows how many {goal} there are."),
    };

    /// <summary>The cells whose neighbours on all sides are under the same cover: the inside of a mat.</summary>
    public static int countBuried(LevelVO level)
    {
        var covered = level.gameField!.Where(static cell => cell.entity?.modifiers?.Any(static cover => cover.entityModifierType == EntityModifierTypes.CHAIN) == true
            || cell.modifiers?.Any(static element => element.cellModifierType == CellModifierTypes.WALLPAPER) == true)
            .Select(static cell => cell.gridPosition).ToHashSet();
        return covered.Count(cell => Enumerable.Range(0, 9).All(i => covered.Contains(cell + (i % 3 - 1, i / 3 - 1))));
    }

    private static bool isOpen(LevelVO level) => level.gameField!.Count(isOpen) >= LEAST_OPEN * level.gameField!.Length;

    private static bool isOpen(LevelCell cell) =>
        !Array.Exists(cell.modifiers ?? [], static element => CellExtMethods.isBlocking(element.cellModifierType));
}
