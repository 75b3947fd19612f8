using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;

namespace Velmora.Game.Events.Rush.Flows;

/// <summary>Whether the player has won the race and not had the prize.</summary>
public sealed class StarRushRewardFlowCondition : IEventFlowCondition
{
    [InjectFromServiceLocator] private readonly IStarRushDataHolder _dataHolder = null!;

    public bool isActive() => _dataHolder.getData() is { finished: true, complete: false, rewardIdToApply: not 0 };
}
