using System.Text;
using Newtonsoft.Json.Linq;
using Velmora.Game.Content.Configs;
using Velmora.Game.Core.Json;
using Velmora.Game.Events;
using Velmora.Server.Content;
using Velmora.Server.Events.Generator;
using Velmora.Server.Events.Luck;

namespace Velmora.Server.Events;

/// <summary>
/// How long rounds last and with which goals and rewards each event is played: the folder "Server" of the content. A file
/// in a later folder replaces that of an earlier one, from the next round on. When it becomes faulty, what it said before
/// goes on counting.
/// </summary>
public sealed class Calendar(params string?[] folders)
{
    private const string ROUNDS = "calendar";
    private const string DAILY_LUCK = "dailyLuck";
    private const string GENERATOR = "generator";

    private readonly Lock _reading = new();
    private readonly HashSet<string> _named = [];
    private DateTime _latestChange;

    /// <summary>Whether a reward can be paid: what names another one is faulty.</summary>
    public Func<int, bool> isReward { get; init; } = static _ => true;

    /// <summary>Null where there is no calendar, and so no event.</summary>
    public RoundPlan? readRounds() => read<RoundPlan>(ROUNDS, static plan => plan.check());

    /// <summary>Null for an event that the calendar doesn't have.</summary>
    public EventPlan? readPlan(EventRules rules) => read<EventPlan>(fileOf(rules.type), plan => check(rules, plan));

    /// <summary>Null where there is no daily luck.</summary>
    public DailyLuckPlan? readDailyLuck() => read<DailyLuckPlan>(DAILY_LUCK, check);

    /// <summary>A generator has been paid for, and works also without its file.</summary>
    public GeneratorPlan readGenerator() => read<GeneratorPlan>(GENERATOR, static plan => plan.check()) ?? new();

    /// <summary>Names what is wrong with newer files as soon as they come, and not only when a round begins with them.</summary>
    public void lookForChanges()
    {
        var latest = folders.Skip(1).OfType<string>().Select(static folder => new DirectoryInfo(Path.Combine(folder, "Server")))
            .Where(static folder => folder.Exists).SelectMany(static folder => folder.EnumerateFiles("*.json", SearchOption.AllDirectories))
            .Select(static file => file.LastWriteTimeUtc).DefaultIfEmpty().Max();
        if (latest == _latestChange)
            return;
        _latestChange = latest;
        readRounds();
        readDailyLuck();
        readGenerator();
        foreach (var rules in EventRules.all)
            readPlan(rules);
    }

    /// <summary>All that is wrong with the files, one line each.</summary>
    public IEnumerable<string> findFaults() => EventRules.all
        .Select(rules => findFault<EventPlan>(fileOf(rules.type), plan => check(rules, plan)))
        .Append(findFault<DailyLuckPlan>(DAILY_LUCK, check))
        .Append(findFault<GeneratorPlan>(GENERATOR, static plan => plan.check()))
        .Prepend(findFault<RoundPlan>(ROUNDS, static plan => plan.check()))
        .OfType<string>();

    private static string fileOf(GameEventType type) => $"Events/{type}";

    private static (T? value, string? fault) load<T>(string path, Action<T> check, bool isKept = false) where T : class
    {
        try
        {
            var text = File.ReadAllText(path);
            var value = JsonMapper.read<T>(text);
            checkEntries(text);
            check(value);
            if (isKept)
                LastGood.keep(path, Encoding.UTF8.GetBytes(text));
            return (value, null);
        }
        catch (Exception error)
        {
            // Whatever is wrong with one event, the others go on.
            return (null, $"{path}: {error.Message}");
        }
    }

    /// <summary>One comma too many leaves an empty entry.</summary>
    private static void checkEntries(string text)
    {
        if (JObject.Parse(text).Descendants().FirstOrDefault(EmptyEntries.isIn) is { } empty)
            throw new InvalidDataException(EmptyEntries.describe(empty));
    }

    private void check(EventRules rules, EventPlan plan)
    {
        if (plan is not { heatSize: >= 0 and <= 1000, prizePlaces: >= 1, difficulty: > 0 and <= 10 })
            throw new InvalidDataException("heatSize must be 0 to 1000, prizePlaces at least 1 and difficulty above 0, up to 10");
        check(rules.check(plan));
    }

    private void check(DailyLuckPlan plan)
    {
        plan.check();
        check(plan.rewardIds);
    }

    private void check(IEnumerable<int> rewardIds)
    {
        if (rewardIds.Where(id => !isReward(id)).ToList() is [var unknown, ..])
            throw new InvalidDataException(unknown == 0 ? "a prize has no rewardId" : $"there is no reward {unknown}");
    }

    private IEnumerable<string> pathsOf(string name) =>
        folders.OfType<string>().Select(folder => Path.Combine(folder, "Server", name + ".json")).Where(File.Exists).Reverse();

    private string? findFault<T>(string name, Action<T> check) where T : class =>
        pathsOf(name).FirstOrDefault() is { } path ? load(path, check).fault : $"Server/{name}.json is missing";

    private T? read<T>(string name, Action<T> check) where T : class
    {
        lock (_reading)
            return pathsOf(name).Select(path => read(path, LastGood.pathOf(path), check)).FirstOrDefault(static plan => plan != null);
    }

    private T? read<T>(string path, string copy, Action<T> check) where T : class
    {
        var (value, fault) = load(path, check, isKept: !isOwn(path));
        if (value != null)
            return value;
        if (_named.Add(fault!))
            Log.error($"[Calendar] left aside: {fault}");
        return File.Exists(copy) ? load(copy, check).value : null;
    }

    /// <summary>Whether a file is one of the game's.</summary>
    private bool isOwn(string path) => folders[0] is { } own && path.StartsWith(Path.Combine(own, "Server"), StringComparison.Ordinal);
}
