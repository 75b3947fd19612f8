using Velmora.Game.Clubs.Quest.Rewards;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;

namespace Velmora.Game.Clubs.Quest.Flows;

/// <summary>Offers the team chest, unless a flow that was chosen together with this one has handed it over.</summary>
public sealed class ClubQuestMilestoneFlow : AsyncEventFlow
{
    [InjectFromServiceLocator] private readonly IQuestRewardPopupAppearanceController _controller = null!;
    [InjectFromServiceLocator] private readonly IClubQuestDataHolder _dataHolder = null!;

    protected override Task run() =>
        _dataHolder.getData().rewardReceived ? Task.CompletedTask : _controller.startRewardClaimMilestoneFlow();
}
