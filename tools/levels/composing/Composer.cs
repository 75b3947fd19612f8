using Velmora.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;
using Velmora.Tools.Bot;

namespace Velmora.Tools.Levels.Composing;

/// <summary>
/// Makes levels out of outlines and ideas: several for each place on the road, of which the bot's games tell the best one. The same
/// number and the same levels around it always give the same level.
/// </summary>
public sealed class Composer(LevelFolder folder, ComposedList list, TextWriter output)
{
    /// <summary>Levels after which an element has to come again.</summary>
    private const int LONGEST_ABSENCE = 12;

    /// <summary>Levels from one with an element to the next one with it.</summary>
    private const int LONGEST_GAP = 25;

    /// <summary>Levels by which the order of outlines is left to chance.</summary>
    private const int BLUR = 20;

    private const int SKETCHES = 600;
    private const int IDEAS = 5;
    private const int FINALISTS = 2;
    private const int USUAL_CRYSTALS = 42;

    private const int USUAL_LENGTH = 24;
    private const int STEP_OF_COUNTS = 5;
    private const int FEWEST_BONUSES = 2;

    /// <summary>Levels after which a twist has to come again.</summary>
    private const int TWIST_ABSENCE = 20;

    /// <summary>How many layouts are tried for a twist.</summary>
    private const int LAYOUTS = 2;

    /// <summary>The part of the cells that a twist has to fill where the field is too empty.</summary>
    private const double LEAST_FILLED = 0.06;

    /// <summary>How much of a fault it is when a field is emptier than its place asks.</summary>
    private const double EMPTINESS = 4;

    /// <summary>How many twists are tried on a level that should grow richer.</summary>
    private const int COMPANY = 10;

    /// <summary>To collect more of one kind is a chore, however long the other goals take.</summary>
    private const int HIGHEST_COUNT = 35;

    private readonly List<Outline> _outlines = Outline.readAll(Paragraphs.readBuiltIn("outlines.txt"));
    private readonly List<Idea> _ideas = Idea.readAll(Paragraphs.readBuiltIn("ideas.txt"));
    private readonly List<Idea> _twists = Twists.readAll();
    private readonly RoadPlan _plan = new();
    private readonly LevelRun _run = new();
    private readonly Dictionary<int, string> _drawings = [];

    /// <summary>How many levels are tried for each place.</summary>
    public int candidates { get; init; } = 10;

    /// <summary>How many games fit the moves of the chosen one. The others are tried with fewer.</summary>
    public int games { get; init; } = 400;

    /// <summary>Composes a level where there is none yet.</summary>
    public bool compose(int id) => File.Exists(pathOf(id)) || composeRich(id, 0);

    /// <summary>Throws a composed level out and makes another. What was changed by hand since stays.</summary>
    public bool composeAnother(int id) => findUnchanged(id) is { } old && composeRich(id, old.attempt + 1);

    /// <summary>Adds a twist to a composed level.</summary>
    /// <param name="sign">By what a level has the twist, as <see cref="Twists.signOf"/> says it.</param>
    public bool composeWith(string sign, int id) => addOneOf(_twists.FindAll(twist => Twists.signOf(twist) == sign), id, static _ => true);

    /// <summary>Adds twists to a composed level until it is as rich as its place on the road asks.</summary>
    public bool enrich(int id)
    {
        if (list.find(id) == null || _plan.bandOf(id) == null)
            return true;
        while (findLevel(id) is { } level && LevelKinds.countThings(level) is var things && things < _plan.countThings(id))
        {
            var company = findCompany(id).ToLookup(static twist => twist.steps.Count > 0);
            // What lies on the field makes it fuller, too.
            if (!addOneOf([.. company[true].Take(COMPANY)], id, hasMore) && !addOneOf([.. company[false]], id, hasMore))
                return false;

            bool hasMore(LevelVO richer) => LevelKinds.countThings(richer) > things;
        }
        var fullness = LevelKinds.fullnessOf(findLevel(id)!);
        // Not all of them each time, or the same one would win again and again.
        var chance = new Chance((ulong)id);
        return fullness >= _plan.fullnessOf(id)
            || addOneOf(_twists.FindAll(twist => twist.goals.Count == 0 && twist.steps.Count > 0 && chance.happens(0.5)), id,
                fuller => LevelKinds.fullnessOf(fuller) >= fullness + LEAST_FILLED);
    }

    private bool composeRich(int id, int attempt)
    {
        if (!compose(id, attempt))
            return false;
        // Not every idea bears company.
        enrich(id);
        return true;
    }

    /// <param name="twists">The best one is added.</param>
    /// <param name="id">The level, which keeps all that it has.</param>
    /// <param name="isEnough">Whether a level with a twist is what it should be.</param>
    private bool addOneOf(List<Idea> twists, int id, Predicate<LevelVO> isEnough)
    {
        if (findUnchanged(id) is not { } old || _plan.bandOf(id) is not { } band)
            return false;
        if (twists.Count == 0)
            return false;
        var (level, outline, idea) = (findLevel(id)!, _outlines.First(outline => outline.name == old.outline), _ideas.First(idea => idea.text == old.idea));
        var chance = new Chance((ulong)(id + 1000 * old.attempt));
        var tried = twists.SelectMany(twist => Enumerable.Range(0, LAYOUTS).Select(_ => Candidate.add(id, twist, idea, outline, level, band, chance)))
            .OfType<Candidate>().Where(candidate => isEnough(candidate.level))
            .DistinctBy(static candidate => LevelDrawing.draw(candidate.level)).ToList();
        if (choose(id, tried, band) is var (best, figures))
            return store(id, best, old.attempt, figures, best.twist);
        output.WriteLine($"{id}: nothing good comes of {string.Join(", ", twists.Select(Twists.signOf).Distinct())}.");
        return false;
    }

    /// <summary>Some twists that bring something new to a level, first of all what has been away for long.</summary>
    private List<Idea> findCompany(int id)
    {
        var chance = new Chance((ulong)id);
        var kinds = kindsOf(findDrawing(id)).ToHashSet();
        return [.. _twists.Where(twist => twist.first < id && twist.goals.Count > 0 && !twist.kinds.Overlaps(kinds) && !Twists.has(findDrawing(id), Twists.signOf(twist)))
            .OrderByDescending(twist => chance.unit() * findAbsence(id, drawing => Twists.has(drawing, Twists.signOf(twist))))];
    }

    /// <summary>Lays the idea of a composed level out on another outline.</summary>
    public bool move(int id)
    {
        if (findUnchanged(id) is not { } old || _plan.bandOf(id) is not { } band)
            return false;
        var surroundings = new Surroundings(id, list, _ideas, _outlines, findLevel);
        var idea = _ideas.First(idea => idea.text == old.idea);
        var chance = new Chance((ulong)(id + 1000 * (old.attempt + 1)));
        var outlines = _outlines.FindAll(outline => !surroundings.resembles(outline) && !list.has(outline, idea));
        chance.shuffle(outlines);
        var tried = outlines.Select(outline => Candidate.make(id, idea, outline, band, chance)).OfType<Candidate>()
            .Where(candidate => !surroundings.resembles(Shape.of(candidate.level))).Take(candidates).ToList();
        if (choose(id, tried, band) is var (best, figures))
            return store(id, best, old.attempt + 1, figures);
        output.WriteLine($"{id}: its idea fits on no other outline.");
        return false;
    }

    private ComposedList.Entry? findUnchanged(int id)
    {
        if (list.find(id) is { } entry && (!File.Exists(pathOf(id)) || ComposedList.markOf(readDrawing(id)) == entry.mark))
            return entry;
        output.WriteLine($"{id} was drawn or changed by hand; delete its file first to have it composed anew.");
        return null;
    }

    /// <param name="canTwist">A twist of which nothing good came waits for the next level.</param>
    private bool compose(int id, int attempt, bool canTwist = true)
    {
        var band = _plan.bandOf(id);
        var chance = new Chance((ulong)(id + 1000 * attempt));
        var twist = band == null || !canTwist ? null : findDueTwist(id);
        var tried = sketch(id, band, twist, chance);
        if (band == null)
        {
            var bonus = tried.MinBy(candidate => Math.Abs(countCrystals(id, candidate.level) - USUAL_CRYSTALS));
            return bonus != null && store(id, bonus, attempt, "bonus");
        }
        if (choose(id, tried, band) is var (best, figures))
            return store(id, best, attempt, figures, twist);
        var refusals = tried.Select(static candidate => candidate.refusal).OfType<string>().Distinct();
        output.WriteLine($"{id}: none of {tried.Count} levels was good enough: {string.Join(", ", refusals)}.");
        return attempt < 20 && compose(id, attempt + 1, canTwist: false);
    }

    /// <summary>The best of some levels by the games of the bot, with the moves that it needs. Null where none is good enough.</summary>
    private (Candidate best, string figures)? choose(int id, List<Candidate> tried, Band band)
    {
        Parallel.ForEach(tried, candidate =>
        {
            do
            {
                if (candidate.openGoals.Count > 0)
                    tune(candidate, new Trial(_run, id, candidate.level, games / 16));
                judge(id, candidate, band, games / 10);
            }
            while (candidate.moves < Judge.FEWEST_MOVES && candidate.strengthen());
        });
        var finalists = tried.FindAll(static candidate => candidate.faults < Judge.REFUSED)
            .OrderBy(static candidate => candidate.faults).Take(FINALISTS).ToList();
        if (finalists.Count > 1)
            Parallel.ForEach(finalists, finalist => judge(id, finalist, band, games / 3));
        foreach (var best in finalists.OrderBy(static candidate => candidate.faults))
        {
            var trial = judge(id, best, band, games);
            if (best.faults >= Judge.REFUSED)
                continue;
            best.level.countOfMoves = best.moves;
            if (Judge.playsItself(_run, id, best.level))
            {
                best.refusal = "it plays itself";
                continue;
            }
            return (best, $"{band.name}, {trial.describe(best.moves)}, faults {best.faults:0.00}");
        }
        return null;
    }

    private string pathOf(int id) => folder.pathOf($"{id}");

    private LevelVO? findLevel(int id) => File.Exists(pathOf(id)) ? LevelText.read(pathOf(id)).data : null;

    private string readDrawing(int id) => LevelDrawing.draw(LevelText.read(pathOf(id)).data!);

    private bool store(int id, Candidate best, int attempt, string figures, Idea? twist = null)
    {
        var drawing = LevelDrawing.draw(best.level);
        if (!folder.make($"{id}", drawing))
            return false;
        list.set(id, new ComposedList.Entry(best.outline.name, best.idea.text, attempt, ComposedList.markOf(drawing)));
        _drawings.Remove(id);
        output.WriteLine($"{id}: {best.outline.name}. {best.idea.text} {twist?.text} ({figures})");
        return true;
    }

    private Trial judge(int id, Candidate candidate, Band band, int games)
    {
        var trial = new Trial(_run, id, candidate.level, games);
        candidate.moves = trial.fitMoves(band);
        candidate.refusal = Judge.findRefusal(trial, band, candidate.moves);
        candidate.faults = Judge.weigh(trial, band, candidate.moves, candidate.outline.isSymmetric)
            + EMPTINESS * Math.Max(0, _plan.fullnessOf(id) - LevelKinds.fullnessOf(candidate.level));
        return trial;
    }

    /// <summary>Has the goals whose counts are open end with the others.</summary>
    private static void tune(Candidate candidate, Trial trial)
    {
        var goals = Enumerable.Range(0, candidate.level.LT!.Length).ToList();
        var length = goals.Except(candidate.openGoals).Select(trial.reached).DefaultIfEmpty(USUAL_LENGTH).Max();
        foreach (var goal in candidate.openGoals)
        {
            var target = candidate.level.LT[goal];
            var count = target.limit * Math.Clamp(length / (double)trial.reached(goal), 0.3, 2);
            var (least, step) = target.getCollectType() is >= Target.CollectTypes.ROCKET and <= Target.CollectTypes.RAINBOW
                ? (FEWEST_BONUSES, 1)
                : (STEP_OF_COUNTS, STEP_OF_COUNTS);
            target.limit = Math.Clamp((int)Math.Round(count / step) * step, least, HIGHEST_COUNT);
        }
    }

    private double countCrystals(int id, LevelVO level)
    {
        var results = _run.measure(id, level, games / 10);
        return Array.Exists(results, static game => game.isFaulty) ? 0 : results.Average(static game => game.wanted - game.missing);
    }

    /// <summary>Lays ideas that haven't been there for long out on outlines that none of the levels around resembles.</summary>
    private List<Candidate> sketch(int id, Band? band, Idea? twist, Chance chance)
    {
        var surroundings = new Surroundings(id, list, _ideas, _outlines, findLevel);
        var absences = _ideas.SelectMany(static idea => idea.kinds).Append(LevelSymbols.PORTAL_ENTRY).Distinct()
            .ToDictionary(static kind => kind, kind => findAbsence(id, kind));
        var overdue = absences.Where(static pair => pair.Value >= LONGEST_ABSENCE).OrderByDescending(static pair => pair.Value)
            .Select(static pair => pair.Key).ToList();

        var outlines = _outlines.FindAll(outline => !surroundings.resembles(outline)
            && (outline.hasPortals || !overdue.Contains(LevelSymbols.PORTAL_ENTRY)));
        outlines = [.. outlines.OrderByDescending(outline => surroundings.distanceOf(outline) + BLUR * chance.unit())
            .Select(outline => outline.isSymmetric || outline.hasPortals || chance.happens(0.5) ? outline : outline.mirrored())];

        var ideas = _ideas.FindAll(idea => idea.isBonus == (band == null) && !surroundings.resembles(idea)
            && (twist == null || idea.with(twist) != null));
        // What has been away for longest comes first, but not every outline that is left may have room for it.
        foreach (var kind in overdue.Where(kind => ideas.Exists(idea => idea.kinds.Contains(kind))))
            if (lay(ideas.FindAll(idea => idea.kinds.Contains(kind))) is { Count: > 0 } due)
                return due;
        return lay(ideas);

        List<Candidate> lay(List<Idea> fitting)
        {
            var chosen = fitting.OrderByDescending(idea => weigh(idea) * (1 + chance.unit())).Take(IDEAS).ToList();
            var found = new List<Candidate>();
            for (var i = 0; i < SKETCHES && found.Count < candidates && chosen.Count > 0; i++)
            {
                // The longer it takes, the more outlines are tried.
                var outline = outlines[chance.range(0, Math.Min(outlines.Count, candidates + i / candidates))];
                if (chance.pick(chosen) is var idea && Candidate.make(id, twist == null ? idea : idea.with(twist)!, outline, band, chance) is { } candidate
                    && !surroundings.resembles(Shape.of(candidate.level)) && !list.has(outline, idea))
                    found.Add(candidate);
            }
            return found;
        }

        double weigh(Idea idea) => Math.Pow(surroundings.distanceOf(idea), 2) * idea.kinds.Sum(kind => Math.Pow(absences[kind], 3));
    }

    /// <summary>The twist that has been away for longest. None comes before its lesson, which is in a level drawn by hand.</summary>
    private Idea? findDueTwist(int id) => _twists.Where(twist => twist.first < id)
        .Select(twist => (twist, absence: findAbsence(id, drawing => Twists.has(drawing, Twists.signOf(twist)))))
        .Where(static pair => pair.absence >= TWIST_ABSENCE)
        .OrderByDescending(static pair => pair.absence).FirstOrDefault().twist;

    private int findAbsence(int id, char kind) => findAbsence(id, drawing => kindsOf(drawing).Contains(kind));

    /// <summary>
    /// How many levels ago something was last there. Amid the road it has time when one of the next levels has it, and else it is away
    /// from the last one to the next.
    /// </summary>
    private int findAbsence(int id, Predicate<string> has)
    {
        var last = id - 1;
        while (last > 0 && !has(findDrawing(last)))
            last--;
        if (!File.Exists(pathOf(id + 1)))
            return id - last;
        var next = id + 1;
        while (File.Exists(pathOf(next)) && !has(findDrawing(next)))
            next++;
        return next - last > LONGEST_GAP ? next - last : Math.Min(id - last, next - id);
    }

    private string findDrawing(int id)
    {
        if (!_drawings.TryGetValue(id, out var drawing))
            _drawings[id] = drawing = File.Exists(pathOf(id)) ? readDrawing(id) : "\n\n";
        return drawing;
    }

    private static IEnumerable<char> kindsOf(string drawing) =>
        drawing.Split("\n\n")[1].Split([' ', '\n']).SelectMany(Token.split).Select(static token => token.symbol);
}
