using Newtonsoft.Json;
using Velmora.Game.Core.Json;
using Velmora.Game.Events;
using Velmora.Server.Events.Generator;
using Velmora.Server.Events.Luck;

namespace Velmora.Server.Events;

/// <summary>
/// How long rounds last and with which goals and rewards each event is played: the folder "Server" of the content. A file
/// in a later folder replaces that of an earlier one, from the next round on.
/// </summary>
public sealed class Calendar(params string?[] folders)
{
    private const string ROUNDS = "calendar";
    private const string DAILY_LUCK = "dailyLuck";
    private const string GENERATOR = "generator";

    /// <summary>Null where there is no calendar, and so no event.</summary>
    public RoundPlan? readRounds() => read<RoundPlan>(ROUNDS, static plan => plan.check());

    /// <summary>Null for an event that the calendar doesn't have.</summary>
    public EventPlan? readPlan(EventRules rules) => read<EventPlan>(fileOf(rules.type), plan => rewardsOf(rules, plan));

    /// <summary>Null where there is no daily luck.</summary>
    public DailyLuckPlan? readDailyLuck() => read<DailyLuckPlan>(DAILY_LUCK, static plan => plan.check());

    /// <summary>A generator has been paid for, and works also without its file.</summary>
    public GeneratorPlan readGenerator() => read<GeneratorPlan>(GENERATOR, static plan => plan.check()) ?? new();

    /// <summary>All that is wrong with the files, one line each.</summary>
    public IEnumerable<string> findFaults(Func<int, bool> isReward) => EventRules.all
        .Select(rules => findFault<EventPlan>(fileOf(rules.type), plan => checkRewards(rewardsOf(rules, plan), isReward)))
        .Append(findFault<DailyLuckPlan>(DAILY_LUCK, plan =>
        {
            plan.check();
            checkRewards(plan.rewardIds, isReward);
        }))
        .Append(findFault<GeneratorPlan>(GENERATOR, static plan => plan.check()))
        .Prepend(findFault<RoundPlan>(ROUNDS, static plan => plan.check()))
        .OfType<string>();

    private static void checkRewards(IEnumerable<int> ids, Func<int, bool> isReward)
    {
        if (ids.Where(id => !isReward(id)).ToList() is [var unknown, ..])
            throw new InvalidDataException($"there is no reward {unknown}");
    }

    private static string fileOf(GameEventType type) => $"Events/{type}";

    private static List<int> rewardsOf(EventRules rules, EventPlan plan) =>
        plan is { heatSize: >= 0 and <= 1000, prizePlaces: >= 1, difficulty: > 0 and <= 10 }
            ? [.. rules.check(plan)]
            : throw new InvalidDataException("heatSize must be 0 to 1000, prizePlaces at least 1 and difficulty above 0, up to 10");

    private static (T? value, string? fault) load<T>(string path, Action<T> check) where T : class
    {
        try
        {
            var value = JsonMapper.read<T>(File.ReadAllText(path));
            check(value);
            return (value, null);
        }
        catch (Exception error) when (error is IOException or JsonException or InvalidDataException or UnauthorizedAccessException)
        {
            return (null, $"{path}: {error.Message}");
        }
    }

    private IEnumerable<string> pathsOf(string name) =>
        folders.OfType<string>().Select(folder => Path.Combine(folder, "Server", name + ".json")).Where(File.Exists).Reverse();

    private string? findFault<T>(string name, Action<T> check) where T : class =>
        pathsOf(name).FirstOrDefault() is { } path ? load(path, check).fault : $"Server/{name}.json is missing";

    private T? read<T>(string name, Action<T> check) where T : class
    {
        foreach (var (value, fault) in pathsOf(name).Select(path => load(path, check)))
        {
            if (value != null)
                return value;
            Log.error($"[Calendar] left aside: {fault}");
        }
        return null;
    }
}
