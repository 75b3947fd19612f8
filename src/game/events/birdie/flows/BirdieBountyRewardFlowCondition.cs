using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;

namespace Velmora.Game.Events.Birdie.Flows;

/// <summary>Whether the streak is complete and its reward has not been claimed.</summary>
public sealed class BirdieBountyRewardFlowCondition : IEventFlowCondition
{
    [InjectFromServiceLocator] private readonly IBirdieBountyDataHolder _dataHolder = null!;

    public bool isActive() => _dataHolder.getData().isRewardWaiting;
}
