using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;

namespace Velmora.Game.Events.Rush.Flows;

/// <summary>Whether the player is in a race that still runs.</summary>
public sealed class StarRushProgressFlowCondition : IEventFlowCondition
{
    [InjectFromServiceLocator] private readonly IStarRushDataHolder _dataHolder = null!;

    public bool isActive() => _dataHolder.getData() is { joined: true, finished: false, complete: false };
}
