/*
 * Treats a finished race that is not yet closed as lost when rewardIdToApply is 0; any other id
 * belongs to the reward condition instead.
 */
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;

namespace Velmora.Game.Events.Rush.Flows;

/// <summary>Whether the race is over without a prize.</summary>
public sealed class StarRushLoseFlowCondition : IEventFlowCondition
{
    [InjectFromServiceLocator] private readonly IStarRushDataHolder _dataHolder = null!;

    public bool isActive() => _dataHolder.getData() is { finished: true, complete: false, rewardIdToApply: 0 };
}
