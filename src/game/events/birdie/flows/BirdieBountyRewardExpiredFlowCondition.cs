using Velmora.Game.App.Contexts;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;

namespace Velmora.Game.Events.Birdie.Flows;

/// <summary>Whether the time of the claimed reward has run out.</summary>
public sealed class BirdieBountyRewardExpiredFlowCondition : IEventFlowCondition
{
    [InjectFromServiceLocator] private readonly IBirdieBountyDataHolder _dataHolder = null!;
    [InjectFromServiceLocator] private readonly IFeatureStatusProvider _featureStatusProvider = null!;

    public bool isActive() =>
        _featureStatusProvider.isFeatureUnlocked(GameFeatures.BIRDIE_BOUNTY) && _dataHolder.getData().isBonusExpired();
}
