using Velmora.Game.Events;

namespace Velmora.Server.Events.Cup;

/// <summary>Won levels bring cups, hard ones more; when the time is up, the first places win a gift.</summary>
public sealed class DesignersCupRules : EventRules
{
    private const int NORMAL = 1;
    private const int HARD = 2;

    /// <summary>Neighbours meet a hard level as often as players do.</summary>
    private const int LEVELS_TO_A_HARD_ONE = 6;

    public override GameEventType type => GameEventType.DesignersCup;

    public void win(Entry entry, int complexity)
    {
        if (entry.isRunning && !entry.heat!.isPrizeNamed)
            entry.setScore(entry.score + entry.plan.read<Plan>().cups[Math.Clamp(complexity, 0, COMPLEXITIES - 1)]);
    }

    public List<Standing> standings(Entry entry)
    {
        var cups = entry.plan.read<Plan>().cups;
        return entry.heat!.standings(wins => wins * cups[NORMAL] + wins / LEVELS_TO_A_HARD_ONE * (cups[HARD] - cups[NORMAL]));
    }

    public override void catchUp(Entry entry)
    {
        if (!entry.isOver || entry.score == 0)
            return;
        var place = standings(entry).FindIndex(static one => one.isMe) + 1;
        entry.rewardId = entry.plan.read<Plan>().topPositions.FirstOrDefault(prize => prize.from <= place && place <= prize.to)?.rewardId ?? 0;
    }

    public override IEnumerable<int> check(EventPlan plan) =>
        plan.read<Plan>() is not { cups.Count: COMPLEXITIES } own || plan.heatSize <= 1
            ? throw new InvalidDataException("a cup needs a heat, and cups for each of the four complexities")
            : !coversFirstPlaces(own.topPositions)
            ? throw new InvalidDataException("the topPositions must go from place 1 on, without a gap")
            : own.topPositions.Select(static prize => prize.rewardId);

    private static bool coversFirstPlaces(IReadOnlyList<Prize> prizes)
    {
        var next = 1;
        foreach (var prize in prizes.OrderBy(static prize => prize.from))
        {
            if (prize.from != next || prize.to < prize.from)
                return false;
            next = prize.to + 1;
        }
        return next > 1;
    }

    /// <summary>The cup's own part of the calendar.</summary>
    public sealed class Plan
    {
        /// <summary>What a won level brings, from the easy to the hardest.</summary>
        public IReadOnlyList<int> cups { get; init; } = [];

        public IReadOnlyList<Prize> topPositions { get; init; } = [];
    }

    /// <summary>The reward of a range of places.</summary>
    public sealed record Prize(int rewardId, int from, int to);
}
