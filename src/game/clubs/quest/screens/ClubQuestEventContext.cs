using System.Numerics;
using Velmora.Game.App.Contexts;
using Velmora.Game.Clubs.Core;
using Velmora.Game.Content.Localization;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Framework;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Clubs.Quest.Screens;

/// <summary>The quest as an entry among events: how it stands, and what its chest holds.</summary>
public sealed class ClubQuestEventContext : DataContext, IDisposable
{
    public const string NAME = "questEvent";

    private static readonly Vector2 PIVOT = new(1, 0);

    [InjectFromServiceLocator] private readonly IGroupMemberInfoProvider _memberInfo = null!;
    [InjectFromServiceLocator] private readonly ILocalizationManager _texts = null!;
    [InjectFromServiceLocator] private readonly IFeatureStatusProvider _features = null!;
    [InjectFromServiceLocator] private readonly IClubQuestJoinStatusProvider _joinStatus = null!;
    [InjectFromServiceLocator] private readonly IClubQuestDataHolder _dataHolder = null!;

    public ClubQuestEventContext()
    {
        (this["isEventActive"], state, this["questInProgress"], this["currentQuestName"]) = (false, QuestState.Complete, false, "");
        (this["imageIndex"], this["rewardsCount"], this["hasRewardsToClaim"], this["hasNextQuest"]) = (0, 0, false, false);
    }

    public enum QuestState
    {
        None = -1,
        InProgress = 0,
        Complete = 1,
        Failed = 2,
        ComingSoon = 3,
    }

    public QuestState state { get => getValue<QuestState>(); private set => setValue(value); }

    public void Dispose() => _memberInfo.groupInfoChanged -= fill;

    private static QuestState stateOf(GroupMemberInfo.ClubQuestState state) => state switch
    {
        GroupMemberInfo.ClubQuestState.NotAvailable or GroupMemberInfo.ClubQuestState.ComingSoon => QuestState.ComingSoon,
        GroupMemberInfo.ClubQuestState.InProgress => QuestState.InProgress,
        GroupMemberInfo.ClubQuestState.Succeed => QuestState.Complete,
        GroupMemberInfo.ClubQuestState.Failed => QuestState.Failed,
        _ => throw new ArgumentException($"{nameof(ClubQuestEventContext)} unknown subQuestState : {state}"),
    };

    [OnFieldsInjected]
    private void onInitialized()
    {
        _memberInfo.groupInfoChanged += fill;
        this.setCommand("rewardClick",
            () => EventGifts.showHint(_dataHolder.getData().activeQuest.confRewardId, this["rewardIconTransform"], PIVOT));
    }

    private void fill(GroupMemberInfo info)
    {
        this["isEventActive"] = _features.isFeatureUnlocked(GameFeatures.CLUB_QUESTS) && info.isEventActive() && _joinStatus.isJoined();
        state = stateOf(info.clubQuestState);
        this["questInProgress"] = state == QuestState.InProgress;
        this["currentQuestName"] = info.getCurrentQuestName(_texts);
        this["comingSoon"] = info.clubQuestState == GroupMemberInfo.ClubQuestState.ComingSoon;
        (this["rewardsCount"], this["hasRewardsToClaim"]) = (info.rewardsCountToClaim, info.rewardsCountToClaim > 0);
        this["hasNextQuest"] = info.hasNextQuest();
    }
}
