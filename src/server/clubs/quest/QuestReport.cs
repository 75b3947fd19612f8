using Newtonsoft.Json.Linq;
using Velmora.Game.Core.Time;
using Velmora.Game.Events;
using Velmora.Server.Clubs.Runs;
using Velmora.Server.Events;

namespace Velmora.Server.Clubs.Quest;

/// <summary>How the quest stands for one player, in the same numbers for the quest's status and the club's record.</summary>
public sealed class QuestReport(PlayerEvents player, Entry? entry, ClubRun? run)
{
    /// <summary>A chest waits for ever, so its grace period never gets shorter.</summary>
    private const int GRACE_PERIOD = 7 * TimeUtils.SECONDS_IN_A_DAY;

    private bool isWon => entry is { rewardId: not 0 };

    private bool isRunning => entry is { isOver: false };

    /// <summary>Adds the quest to the record of the sender's own club, which is empty if they have none.</summary>
    public static JObject addTo(JObject record, CommandRequest request, StoredClub? club)
    {
        var (player, rules) = (new PlayerEvents(request), EventRules.all.OfType<ClubQuestRules>().First());
        var entry = player.find(rules.type);
        var run = entry == null ? null : rules.settle(entry);
        player.save();
        var report = new QuestReport(player, entry, run);
        record.Merge(report.describe(isShownRunning: club != null));
        record["rewards"] = entry == null ? [] : new JArray(ClubQuestRules.chestOf(entry));
        var haveTakenChest = entry == null || club == null ? [] : findThoseWithChest(request, entry, club);
        foreach (var (member, described) in (club?.members ?? []).Zip(record["members"]!))
            (described["questProgression"], described["rewardReceived"]) = (run?.scoreOf(member.id) ?? 0, haveTakenChest.Contains(member.id));
        return record;
    }

    /// <param name="isShownRunning">False for a reply that is a refusal, which never tells of a running quest.</param>
    public JObject describe(bool isShownRunning = true)
    {
        var isActive = isRunning && isShownRunning;
        return new JObject
        {
            ["activeQuestId"] = isActive || isWon || run != null ? entry!.editionId : 0,
            ["isQuestActive"] = isActive,
            ["questCooldown"] = isActive ? entry!.secondsLeft : 0,
            ["questGracePeriod"] = isWon && entry is { isOver: true, isClosed: false } ? GRACE_PERIOD : null,
            ["timeToNextQuest"] = secondsToNext(),
            ["lastLoss"] = describeLoss(),
            ["activeQuest"] = new JObject
            {
                ["isQuestActive"] = isActive,
                ["readyToClaimReward"] = isWon,
                ["rewardReceived"] = isWon && entry!.isClosed,
                ["questProgression"] = isWon ? entry!.score : run?.total ?? 0,
                ["maxQuestProgression"] = isWon ? entry!.score : run?.shares.total ?? 0,
                ["confRewardId"] = entry == null ? 0 : ClubQuestRules.chestOf(entry),
            },
        };
    }

    /// <summary>
    /// How far the club came in the player's last quest that is over, if they had a part in it and won nothing; otherwise null. The
    /// next round may have begun before they could hear of it.
    /// </summary>
    private JObject? describeLoss() =>
        player.findLast(GameEventType.ClubQuest) is { rewardId: 0 } last && ClubRun.find(last) is { ownScore: > 0 } former
            ? new JObject { ["id"] = last.editionId, ["questProgression"] = former.total, ["maxQuestProgression"] = former.shares.total }
            : null;

    private static HashSet<string> findThoseWithChest(CommandRequest request, Entry entry, StoredClub club) => [.. request.database.query("""
        SELECT member_id FROM club_member JOIN event_entry ON player_id = member_id
        WHERE club_id = @0 AND round_id = @1 AND type = @2 AND closed AND reward_id != 0
        """, club.id, entry.editionId, (int)entry.rules.type).Select(static row => row.text("member_id")!)];

    /// <summary>The round after a quest's own belongs to the challenge.</summary>
    private int secondsToNext() => player.round is not { } round || isRunning && !entry!.isClosed ? 0
        : Math.Max(0, round.next - player.moment) + (player.clubEvent == GameEventType.ClubQuest ? round.next - round.starts : 0);
}
