using Velmora.Game.Events;

namespace Velmora.Server.Events.Rush;

/// <summary>Each won level is a star, and the first to have them all takes the prize. That ends the race for everybody.</summary>
public sealed class StarRushRules : EventRules
{
    public override GameEventType type => GameEventType.StarRush;

    public void win(Entry entry)
    {
        if (!entry.isRunning)
            return;
        entry.setScore(entry.score + 1);
        if (entry.score < maxStars(entry))
            return;
        entry.rewardId = entry.plan.read<Plan>().rewardId;
        entry.end();
    }

    /// <summary>As many as the heat's first player wins in a few days, so that the race is as long for the slow as for the fast.</summary>
    public int maxStars(Entry entry)
    {
        var (plan, request) = (entry.plan.read<Plan>(), entry.player.request);
        var pace = entry.heat?.levelsADay ?? PlayerPace.levelsADay(request.database, request.playerId);
        return Math.Clamp(pace * plan.daysOfPlay, plan.fewestStars, plan.mostStars);
    }

    public List<Standing> standings(Entry entry) => entry.heat?.standings(mostWins: maxStars(entry)) ?? [];

    /// <summary>The race ends at the moment at which another has won it, so that the board stays as it was then.</summary>
    public override void catchUp(Entry entry)
    {
        if (standings(entry)[0] is { isMe: false } leader && leader.score >= maxStars(entry))
            entry.ends = Math.Min(entry.ends, Math.Min(entry.moment, leader.scoredAt));
    }

    public override IEnumerable<int> check(EventPlan plan) =>
        plan.read<Plan>() is { fewestStars: > 0 } own && own.mostStars >= own.fewestStars && plan.heatSize > 1
            ? [own.rewardId]
            : throw new InvalidDataException("a race needs a heat, and fewestStars from 1 to mostStars");

    /// <summary>The race's own part of the calendar.</summary>
    public sealed record Plan(int daysOfPlay, int fewestStars, int mostStars, int rewardId);
}
