using Newtonsoft.Json.Linq;
using Velmora.Game.Events;

namespace Velmora.Server.Events.Seahorse;

/// <summary>
/// Five race to the flag, a stroke for each won level, and the first three win a prize. Who has completed a race can join
/// another, as long as the edition lasts.
/// </summary>
public sealed class SeahorseRules : EventRules
{
    public const int PRIZES = 3;

    private const int LANES = 5;
    private const string PLACE = "place";

    public override GameEventType type => GameEventType.Seahorse;

    /// <summary>As many strokes as the heat's first player makes in about a day.</summary>
    public int maxScore(Entry entry)
    {
        var (plan, request) = (entry.plan.read<Plan>(), entry.player.request);
        var pace = entry.heat?.levelsADay ?? PlayerPace.levelsADay(request.database, request.playerId);
        return Math.Clamp((int)Math.Round(pace * plan.daysOfPlay), plan.fewestStrokes, plan.mostStrokes);
    }

    /// <summary>
    /// Each racer with their prize place, or 0. Players keep the place at which they came in; neighbours take the others in turn.
    /// </summary>
    public List<(Standing racer, int place)> racers(Entry entry)
    {
        var goal = maxScore(entry);
        var all = entry.heat?.standings(mostWins: goal) ?? [];
        var free = new Queue<int>(Enumerable.Range(1, PRIZES).Except(all.Select(static one => placeOf(one.state))));
        return all.ConvertAll(
            one => (one, one.person.isNeighbour && one.score == goal && free.TryDequeue(out var place) ? place : placeOf(one.state)));
    }

    /// <summary>Whether the player has a prize, or none is left, or the time is up.</summary>
    public bool isFinished(Entry entry) => entry.isJoined && (entry.isOver || entry.rewardId != 0 || countPrizesTaken(entry) == PRIZES);

    public void win(Entry entry)
    {
        if (!entry.isRunning || isFinished(entry))
            return;
        // Another player may have come in second before the server hears of an earlier stroke.
        var place = Enumerable.Range(1, PRIZES).Except(racers(entry).Select(static one => one.place)).First();
        entry.setScore(entry.score + 1);
        if (entry.score == maxScore(entry))
            (entry.state[PLACE], entry.rewardId) = (place, entry.plan.read<Plan>().rewardIds[place - 1]);
    }

    /// <summary>Takes the player out of their race. After the round's last call there is no time for another.</summary>
    public void complete(Entry entry)
    {
        entry.leave();
        entry.state.RemoveAll();
        if (entry.moment >= entry.round.lastCall)
            entry.close();
    }

    public override IEnumerable<int> check(EventPlan plan) =>
        plan.read<Plan>() is { rewardIds.Count: PRIZES, fewestStrokes: > 0 } own && own.mostStrokes >= own.fewestStrokes
        && plan.heatSize == LANES
            ? own.rewardIds
            : throw new InvalidDataException("a race needs a heat of five, three rewardIds, and fewestStrokes from 1 to mostStrokes");

    private static int placeOf(JObject state) => (int?)state[PLACE] ?? 0;

    private int countPrizesTaken(Entry entry) => racers(entry).Count(static one => one.place != 0);

    /// <summary>The race's own part of the calendar.</summary>
    /// <param name="rewardIds">Of the first three places.</param>
    public sealed record Plan(double daysOfPlay, int fewestStrokes, int mostStrokes, IReadOnlyList<int> rewardIds);
}
