using Velmora.Game.App.Contexts;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;

namespace Velmora.Game.Clubs.Quest.Flows;

/// <summary>Whether the team chest waits while the quest still runs.</summary>
public sealed class ClubQuestMilestoneFlowCondition : IEventFlowCondition
{
    [InjectFromServiceLocator] private readonly IClubQuestDataHolder _dataHolder = null!;
    [InjectFromServiceLocator] private readonly IFeatureStatusProvider _features = null!;

    public bool isActive() => _features.isFeatureUnlocked(GameFeatures.CLUB_QUESTS)
        && _dataHolder.getData() is { cooldownIsActive: true } data && data.hasRewardToClaim();
}
