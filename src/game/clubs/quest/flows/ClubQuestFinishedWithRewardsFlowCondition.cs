using Velmora.Game.App.Contexts;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;

namespace Velmora.Game.Clubs.Quest.Flows;

/// <summary>Whether the team chest waits, before the quest's end or after it.</summary>
public sealed class ClubQuestFinishedWithRewardsFlowCondition : IEventFlowCondition
{
    [InjectFromServiceLocator] private readonly IClubQuestDataHolder _dataHolder = null!;
    [InjectFromServiceLocator] private readonly IFeatureStatusProvider _features = null!;

    public bool isActive() => _features.isClubQuestUnlocked() && _dataHolder.getData().hasRewardToClaim();
}
