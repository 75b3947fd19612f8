using Velmora.Game.Clubs.Net;
using StatusCode = Velmora.Game.Net.Transport.ClientServerAPICodes.StatusCode;

namespace Velmora.Game.Clubs.Quest;

/// <summary>What the game knows of the club's quest.</summary>
public sealed class ClubQuestData
{
    /// <summary>Stands for a quest of which nothing is known.</summary>
    public static readonly ClubQuestData Empty = new() { activeQuestId = -1 };

    public ClubQuestData(GetGroupQuestStatusCommand.Response reply)
    {
        var data = reply.data ?? new();
        (isInGroup, available) = (data.isInGroup, reply.status_code == StatusCode.SUCCESS);
        (activeQuestId, activeQuest, cooldown, gracePeriod) =
            (data.activeQuestId, data.activeQuest, data.questCooldown, data.questGracePeriod ?? 0);
        lastLoss = createLoss(data.lastLoss);
    }

    public ClubQuestData(GetUserGroupCommand.Response reply)
    {
        var data = reply.data ?? new();
        (isInGroup, available) = (reply is { status_code: StatusCode.SUCCESS, data: not null }, data.isQuestActive);
        (activeQuestId, activeQuest, cooldown, gracePeriod) =
            (data.activeQuestId, data.activeQuest, data.questCooldown, data.questGracePeriod ?? 0);
        lastLoss = createLoss(data.lastLoss);
    }

    private ClubQuestData()
    {
    }

    public bool isInGroup { get; }

    /// <summary>0 for none.</summary>
    public int activeQuestId { get; private init; }

    public ClubQuest activeQuest { get; private init; } = new();

    /// <summary>The last quest that is over, unless it has won the player something. It is known when the next round runs, too.</summary>
    public ClubQuestData? lastLoss { get; }

    public bool available { get; }

    /// <summary>The seconds that the quest had left when the server answered.</summary>
    public int cooldown { get; }

    public int gracePeriod { get; }

    public bool rewardReceived => activeQuest.rewardReceived;

    public bool cooldownIsActive => cooldown > 0;

    public bool gracePeriodIsActive => gracePeriod > 0;

    /// <summary>Unlike <see cref="hasActiveQuest"/>, it also holds for a quest that has ended with its goal reached.</summary>
    public bool isQuestActive => available && (cooldownIsActive || activeQuest.readyToClaimReward);

    public ClubQuest getActiveQuest() => activeQuest;

    public bool hasActiveQuest() => activeQuest.isQuestActive;

    public bool isOver() => cooldown == 0;

    public bool isEmpty() => this == Empty;

    public bool hasRewardToClaim() => activeQuest is { readyToClaimReward: true, rewardReceived: false };

    public int getQuestProgression() => Math.Max(0, Math.Min(activeQuest.questProgression, activeQuest.maxQuestProgression));

    public int getMaxQuestProgression() => Math.Max(activeQuest.maxQuestProgression, 1);

    public bool isQuestFailed() => !isEmpty() && isOver() && activeQuest is { readyToClaimReward: false, rewardReceived: false };

    private static ClubQuestData? createLoss(ClubQuestLoss? loss) => loss == null ? null : new()
    {
        activeQuestId = loss.id,
        activeQuest = new() { questProgression = loss.questProgression, maxQuestProgression = loss.maxQuestProgression },
    };
}
