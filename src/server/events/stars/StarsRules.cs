using Newtonsoft.Json.Linq;
using Velmora.Game.Account.Progress;
using Velmora.Game.Inbox.Messages;

namespace Velmora.Server.Events.Stars;

/// <summary>
/// Each won level is a star, and so many stars open a box. Of the better boxes a heat has only a few. Nothing is claimed: the
/// replies name every box that was won, and the entry stays open until the game has said that it has them.
/// </summary>
public abstract class StarsRules : EventRules
{
    private const string BOXES = "boxes";
    private const string DELIVERED = "delivered";

    public override EventKind kind => EventKind.Companion;

    public abstract StarsEventType variant { get; }

    /// <summary>The keys of the boxes that the state of a player's entry holds.</summary>
    public static List<int> boxesOf(JObject state) => state[BOXES]?.ToObject<List<int>>() ?? [];

    /// <summary>The boxes as they stand now, the nearest first. Their stars follow the pace of the heat's first player.</summary>
    public List<StarBox> boxes(Entry entry)
    {
        var (heat, stars, all) = (entry.heat!, 0, new List<StarBox>());
        foreach (var plan in entry.plan.read<Plan>().boxes)
        {
            stars = Math.Max(stars + 1, Math.Clamp((int)Math.Round(heat.levelsADay * plan.daysOfPlay), plan.fewestStars, plan.mostStars));
            all.Add(new StarBox(all.Count + 1, stars, plan, winners(heat, all.Count + 1, stars, plan.limit)));
        }
        return all;
    }

    public void win(Entry entry)
    {
        if (!entry.isRunning)
            return;
        entry.setScore(entry.score + 1);
        if (boxes(entry).Find(box => box.stars == entry.score && box.left != 0) is { } reached)
            entry.state[BOXES] = new JArray(boxesOf(entry.state).Append(reached.key));
    }

    /// <summary>The game has paid all that was named to it. With nothing more to win, the player is done.</summary>
    public void noteDelivery(Entry entry)
    {
        entry.state[DELIVERED] = boxesOf(entry.state).Count;
        if (entry.isOver || !boxes(entry).Exists(box => box.stars > entry.score && box.left != 0))
            entry.close();
    }

    public void startNextSubEvent(Entry entry)
    {
        entry.startAnew();
        entry.state.RemoveAll();
    }

    /// <summary>Its end waits to be seen only as long as that of a picked event does: it must not keep the next round away.</summary>
    public override void catchUp(Entry entry)
    {
        if (entry.isOver && entry.player.arePicksClosed && !owes(entry))
            entry.close();
    }

    public override bool owes(Entry entry) => boxesOf(entry.state).Count > ((int?)entry.state[DELIVERED] ?? 0);

    public override bool hasEarned(Entry entry) => boxesOf(entry.state).Count > 0;

    public override void payByLetter(Entry entry, InventoryMessage.Content letter)
    {
        var boxes = entry.plan.read<Plan>().boxes;
        letter.rewardIds.AddRange(boxesOf(entry.state).Skip((int?)entry.state[DELIVERED] ?? 0).Select(key => boxes[key - 1].rewardId));
    }

    public override IEnumerable<int> check(EventPlan plan) =>
        plan.read<Plan>().boxes is [_, ..] all && plan.heatSize > 1
        && all.All(static box => box.fewestStars > 0 && box.mostStars >= box.fewestStars && box.limit >= StarBox.UNLIMITED)
            ? all.Select(static box => box.rewardId)
            : throw new InvalidDataException(
                "the stars need a heat and boxes, each with fewestStars from 1 to mostStars and a limit, or -1 for none");

    /// <summary>Players keep what they have won; the rest goes to the neighbours who were there first.</summary>
    private static HashSet<string> winners(Heat heat, int key, int stars, int limit)
    {
        var all = heat.standings(mostWins: stars);
        var players = all.FindAll(one => boxesOf(one.state).Contains(key));
        var neighbours = all.Where(one => one.person.isNeighbour && one.score == stars);
        return [.. players.Concat(limit == StarBox.UNLIMITED ? neighbours : neighbours.Take(limit - players.Count))
            .Select(static one => one.person.id)];
    }

    /// <summary>The stars' own part of the calendar.</summary>
    public sealed class Plan
    {
        public IReadOnlyList<BoxPlan> boxes { get; init; } = [];
    }

    /// <summary>One kind of box.</summary>
    /// <param name="limit">How many of it a heat has; -1 for one for everybody.</param>
    public sealed record BoxPlan(double daysOfPlay, int fewestStars, int mostStars, int limit, int rewardId, int iconId);
}
