using Velmora.Game.Account.Progress;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;

namespace Velmora.Game.Events.Birdie.Flows;

/// <summary>Whether the player has lost a streak, and has not seen it.</summary>
public sealed class BirdieBountyStreakLostFlowCondition : IEventFlowCondition
{
    [InjectFromServiceLocator] private readonly IBirdieBountyDataHolder _dataHolder = null!;
    [InjectFromServiceLocator] private readonly IBirdieBountyExpirationMonitor _expirationMonitor = null!;
    [InjectFromServiceLocator] private readonly IPlayerPersistenceManager _playerPersistenceManager = null!;

    public bool isActive() => _dataHolder.getData() is { available: true, winsCount: 0, claimed: false } && !_expirationMonitor.isExpired()
        && _playerPersistenceManager.player.birdieBountyData.prevPosition > 0;
}
