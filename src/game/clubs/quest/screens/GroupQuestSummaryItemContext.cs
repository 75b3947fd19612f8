using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Clubs.Quest.Screens;

/// <summary>One quest in the summary.</summary>
public sealed class GroupQuestSummaryItemContext : DataContext
{
    public GroupQuestSummaryItemContext(ClubQuestData data, Action onClaimed)
    {
        var (done, goal) = (data.getQuestProgression(), data.getMaxQuestProgression());
        (this["readyToClaimReward"], this["rewardReceived"]) = (data.hasRewardToClaim(), data.rewardReceived);
        (this["questProgression"], this["maxQuestProgression"], this["progress"]) = (done, goal, (float)done / goal);
        state = data.activeQuest.readyToClaimReward || data.rewardReceived ? QuestState.Success
            : data.isQuestActive && !data.isOver() ? QuestState.InProgress
            : QuestState.IsOver;
        this["claim"] = onClaimed;
    }

    public enum QuestState
    {
        InProgress = 1,
        Success = 2,
        ComingSoon = 3,
        IsOver = 4,
    }

    public QuestState state { get => getValue<QuestState>(); private init => setValue(value); }

    /// <summary>What the summary has before anything is known.</summary>
    public static GroupQuestSummaryItemContext Empty() => new(ClubQuestData.Empty, static () => { })
    {
        ["maxQuestProgression"] = 0,
        ["onQuestClick"] = static () => { },
        ["giftIconTransform"] = static Transform? () => null,
    };
}
