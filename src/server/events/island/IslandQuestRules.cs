using Newtonsoft.Json.Linq;
using Velmora.Game.Events;
using Velmora.Game.Inbox.Messages;
using Velmora.Server.Neighbours;

namespace Velmora.Server.Events.Island;

/// <summary>
/// Seven wins in a row lead to the island, where all who arrive share the treasure; one lost level ends the quest. After a wait
/// the player can set out again, for as long as the round lasts.
/// </summary>
public sealed class IslandQuestRules : EventRules
{
    public const int ISLAND = 7;

    private const string LOST = "lost";
    private const string QUEST_ENDS = "questEnds";
    private const string WAIT_ENDS = "waitEnds";
    private const string LAST_PLATFORM = "lastPlatform";
    private const string CRYSTALS = "crystals";
    private const int MINUTE = 60;
    private const int A_MONTH_OF_MINUTES = 30 * 24 * 60;

    public override GameEventType type => GameEventType.IslandQuest;

    public override bool isPickedByJoining => true;

    public override EventStatus statusOf(Entry entry) => new(entry.isActivated, isOnQuest(entry), entry.isClosed);

    public override bool owes(Entry entry) => hasWon(entry);

    public override void payByLetter(Entry entry, InventoryMessage.Content letter)
    {
        var reward = rewardOf(entry);
        letter.crystals += (int)reward["crystals"]!;
        letter.gliders += (int)reward["gliders"]!;
        letter.rockets += (int)reward["rockets"]!;
    }

    /// <summary>Whether the player has set out, and has not yet seen the end of it.</summary>
    public bool isOnQuest(Entry entry) => entry is { isJoined: true, isClosed: false };

    public bool hasEnded(Entry entry) => hasWon(entry) || hasLost(entry.state) || secondsLeft(entry) == 0;

    /// <summary>Of the quest; before it, as many as the player will have who sets out now.</summary>
    public int secondsLeft(Entry entry) => entry.isJoined
        ? Math.Max(0, read(entry, QUEST_ENDS) - entry.moment)
        : Math.Min(entry.secondsLeft, entry.plan.read<Plan>().questMinutes * MINUTE);

    public int secondsToWait(Entry entry) => Math.Max(0, (entry.isClosed ? entry.round.next : read(entry, WAIT_ENDS)) - entry.moment);

    /// <summary>Whether the round has no time for another quest.</summary>
    public bool isLast(Entry entry) => entry.isClosed || hasEnded(entry) && secondsToWait(entry) >= entry.secondsLeft;

    /// <summary>During a wait, that on which the last quest ended.</summary>
    public int platformOf(Entry entry) => entry.isJoined ? entry.score : secondsToWait(entry) > 0 ? read(entry, LAST_PLATFORM) : 0;

    public void join(Entry entry)
    {
        if (entry.isJoined || entry.isClosed || entry.isOver || secondsToWait(entry) > 0)
            return;
        entry.state.RemoveAll();
        entry.state[QUEST_ENDS] = entry.moment + secondsLeft(entry);
        entry.startAnew();
    }

    public void win(Entry entry)
    {
        if (!entry.isRunning || hasEnded(entry))
            return;
        entry.setScore(entry.score + 1);
        if (hasWon(entry))
            entry.state[CRYSTALS] = Math.Max(1, entry.plan.read<Plan>().treasure / travellers(entry).Count(static one => !one.hasLost));
    }

    public void lose(Entry entry)
    {
        if (entry.isRunning && !hasEnded(entry))
            (entry.state[LOST], entry.state[WAIT_ENDS]) = (true, entry.moment + entry.plan.read<Plan>().waitAfterLossMinutes * MINUTE);
    }

    /// <summary>The player has seen the end. Where the wait would outlast the round, that was their last quest in it.</summary>
    public void complete(Entry entry)
    {
        var (platform, hadWon) = (entry.score, hasWon(entry));
        entry.leave();
        entry.state[LAST_PLATFORM] = platform;
        if (hadWon)
            entry.state[WAIT_ENDS] = entry.moment + entry.plan.read<Plan>().waitAfterWinMinutes * MINUTE;
        if (isLast(entry))
            entry.close();
    }

    /// <summary>The player's share, which is fixed as they arrive; nothing for who hasn't.</summary>
    public JObject rewardOf(Entry entry)
    {
        var plan = entry.plan.read<Plan>();
        var (crystals, gliders, rockets) = hasWon(entry) ? (read(entry, CRYSTALS), plan.gliders, plan.rockets) : default;
        return new JObject { ["crystals"] = crystals, ["gliders"] = gliders, ["rockets"] = rockets };
    }

    /// <summary>The player first. Neighbours take each step when the player tries it; where one falls follows from its seed.</summary>
    public List<Traveller> travellers(Entry entry)
    {
        var (steps, chance) = (entry.score + (hasLost(entry.state) ? 1 : 0), entry.plan.read<Plan>().stepChance);
        return [.. (entry.heat?.standings(mostWins: 0) ?? []).OrderByDescending(static one => one.isMe)
            .ThenBy(static one => one.seed).Select(one => one.person.isNeighbour
                ? travel(one, steps, chance)
                : new Traveller(one.person, one.isMe, one.score, hasLost(one.state)))];
    }

    public override IEnumerable<int> check(EventPlan plan) => plan.heatSize > 1 && plan.read<Plan>() is
    {
        questMinutes: > 0 and <= A_MONTH_OF_MINUTES, waitAfterLossMinutes: >= 0 and <= A_MONTH_OF_MINUTES,
        waitAfterWinMinutes: >= 0 and <= A_MONTH_OF_MINUTES,
        stepChance: > 0 and <= 1, treasure: > 0, gliders: >= 0, rockets: >= 0,
    }
        ? []
        : throw new InvalidDataException(
            "a quest needs a heat, a treasure, a stepChance above 0 and up to 1, and times of at most 30 days");

    private static Traveller travel(Standing neighbour, int steps, double stepChance)
    {
        var (chance, platform) = (new Chance(~(ulong)neighbour.seed), 0);
        while (platform < steps && chance.happens(stepChance))
            platform++;
        return new Traveller(neighbour.person, isMe: false, platform, hasLost: platform < steps);
    }

    private static bool hasWon(Entry entry) => entry is { isJoined: true, score: >= ISLAND };

    private static bool hasLost(JObject state) => (bool?)state[LOST] == true;

    private static int read(Entry entry, string name) => (int?)entry.state[name] ?? 0;

    /// <summary>The quest's own part of the calendar.</summary>
    /// <param name="stepChance">That a neighbour makes it to the next raft.</param>
    /// <param name="treasure">The crystals that are shared.</param>
    public sealed record Plan(int questMinutes, int waitAfterLossMinutes, int waitAfterWinMinutes, double stepChance, int treasure,
        int gliders, int rockets);

    /// <summary>One of those who have set out together.</summary>
    public sealed record Traveller(Person person, bool isMe, int platform, bool hasLost);
}
