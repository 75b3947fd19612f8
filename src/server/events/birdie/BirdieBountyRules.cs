using Newtonsoft.Json.Linq;
using Velmora.Game.Core.Time;
using Velmora.Game.Events;
using Velmora.Game.Inbox.Messages;
using Velmora.Server.Store;

namespace Velmora.Server.Events.Birdie;

/// <summary>Five wins in a row earn a time in which the bird brings bonuses. After it the streak begins anew.</summary>
public sealed class BirdieBountyRules : EventRules
{
    public const int STREAK = 5;

    private const string REWARD_ENDS = "rewardEnds";

    /// <summary>When each reward of the edition was claimed; it outlives the streaks.</summary>
    private const string CLAIMS = "claims";

    private const int LONGEST_REWARD = TimeUtils.SECONDS_IN_A_DAY;

    public override GameEventType type => GameEventType.BirdieBounty;

    public static bool isClaimed(Entry entry) => entry.state.ContainsKey(REWARD_ENDS);

    public static int rewardSecondsLeft(Entry entry) => Math.Max(0, ((int?)entry.state[REWARD_ENDS] ?? 0) - entry.moment);

    /// <summary>How many rewards each player of a club has claimed in all editions, and since a moment.</summary>
    public static Dictionary<string, (int total, int recent)> countClaims(Database database, int clubId, int since) => database.query("""
        SELECT member_id, COUNT(*) AS total, COUNT(CASE WHEN value >= @1 THEN 1 END) AS recent
        FROM club_member JOIN event_entry ON player_id = member_id, json_each(event_entry.state, '$.claims')
        WHERE club_id = @0 AND event_entry.type = @2 GROUP BY member_id
        """, clubId, since, (int)GameEventType.BirdieBounty)
        .ToDictionary(static row => row.text("member_id")!, static row => (row.number("total"), row.number("recent")));

    public void win(Entry entry)
    {
        if (entry.isRunning && entry.score < STREAK)
            entry.setScore(entry.score + 1);
    }

    /// <summary>A streak that is complete can't be lost any more.</summary>
    public void lose(Entry entry)
    {
        if (entry.isRunning && entry.score < STREAK)
            entry.setScore(0);
    }

    /// <summary>The edition waits for the end of a reward that is claimed in its last minutes, or after them.</summary>
    public void claim(Entry entry)
    {
        if (entry.isClosed || !owes(entry))
            return;
        var ends = entry.moment + entry.plan.read<Plan>().rewardSeconds;
        entry.state[REWARD_ENDS] = ends;
        ((JArray)(entry.state[CLAIMS] ??= new JArray())).Add(entry.player.moment);
        entry.ends = Math.Max(entry.ends, ends);
    }

    /// <summary>Takes nothing away from a player whose reward waits or runs.</summary>
    public void restart(Entry entry)
    {
        if (!entry.isRunning || owes(entry) || rewardSecondsLeft(entry) > 0)
            return;
        entry.state.Remove(REWARD_ENDS);
        entry.setScore(0);
    }

    public void complete(Entry entry)
    {
        if (!entry.isJoined)
            return;
        entry.end();
        entry.close();
    }

    public override bool owes(Entry entry) => entry.score >= STREAK && !isClaimed(entry);

    /// <summary>The time that the bird brings bonuses for is only worth something in the event.</summary>
    public override void payByLetter(Entry entry, InventoryMessage.Content letter)
    {
    }

    public override void catchUp(Entry entry)
    {
        if (entry.isOver && !owes(entry))
            entry.close();
    }

    public override IEnumerable<int> check(EventPlan plan) => plan.read<Plan>().rewardSeconds is > 0 and <= LONGEST_REWARD
        ? []
        : throw new InvalidDataException("rewardSeconds must be more than 0, and a day at most");

    /// <summary>The bounty's own part of the calendar.</summary>
    public sealed class Plan
    {
        /// <summary>How long the bird brings bonuses after a streak.</summary>
        public int rewardSeconds { get; init; }
    }
}
