using Velmora.Game.Account.Progress;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Stars.Data;

namespace Velmora.Game.Events.Stars.Flows;

/// <summary>What the conditions of the stars event ask.</summary>
public abstract class StarsEventCondition : IEventFlowCondition
{
    [InjectFromServiceLocator] protected readonly IStarsEventDataHolder _dataHolder = null!;
    [InjectFromServiceLocator] protected readonly IPlayerPersistenceManager _playerPersistenceManager = null!;

    protected StarsEventData data => _dataHolder.getData();

    protected StarsEventPersistenceData saved => _playerPersistenceManager.player.starsEventData;

    public abstract bool isActive();
}
