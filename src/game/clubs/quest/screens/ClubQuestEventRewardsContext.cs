using Velmora.Game.Clubs.Core;
using Velmora.Game.Clubs.Net;
using Velmora.Game.Clubs.Quest.Rewards;
using Velmora.Game.Core.Registry;
using Velmora.Game.Ui.Binding;
using StatusCode = Velmora.Game.Net.Transport.ClientServerAPICodes.StatusCode;

namespace Velmora.Game.Clubs.Quest.Screens;

/// <summary>Counts the team chests that wait, for the marks on the ways into the club.</summary>
public sealed class ClubQuestEventRewardsContext : DataContext
{
    public const string NAME = "clubQuestEventRewards";

    [InjectFromServiceLocator] private readonly IGroupCommandEvents _events = null!;

    public int rewardsCount
    {
        get => getValue<int>();
        private set
        {
            setValue(value);
            hasRewardsToClaim = value > 0;
        }
    }

    public bool hasRewardsToClaim { get => getValue<bool>(); private set => setValue(value); }

    public void init() => rewardsCount = 0;

    [OnFieldsInjected]
    private void onInitialized()
    {
        init();
        _events.assingOn<GetGroupQuestStatusCommand.Response>(reply => count(reply.data?.activeQuest));
        _events.assingOn<GetUserGroupCommand.Response>(reply => count(reply.data?.activeQuest));
        _events.assingOn<ClaimQuestRewardCommand.Response>(reply =>
        {
            if (reply.status_code == StatusCode.SUCCESS)
                rewardsCount--;
        });
    }

    private void count(ClubQuest? quest)
    {
        if (quest != null)
            rewardsCount = quest is { readyToClaimReward: true, rewardReceived: false } ? 1 : 0;
    }
}
