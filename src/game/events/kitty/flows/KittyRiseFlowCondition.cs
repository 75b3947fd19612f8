/*
 * Gives the conditions of the climb's flows one view of the climb, the event's status, the feature
 * lock and the save. Subclasses combine these in isActive; nothing is cached here, so each check
 * sees the state of that moment.
 */
using Velmora.Game.Account.Progress;
using Velmora.Game.App.Contexts;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework.Status;

namespace Velmora.Game.Events.Kitty.Flows;

/// <summary>What the conditions of the climb's flows look at.</summary>
public abstract class KittyRiseFlowCondition : IEventFlowCondition
{
    [InjectFromServiceLocator] protected readonly IKittyRiseExpirationMonitor _expirationMonitor = null!;
    [InjectFromServiceLocator] protected readonly IKittyRiseDataHolder _dataHolder = null!;
    [InjectFromServiceLocator] protected readonly IEventsDataHolder _eventsDataHolder = null!;
    [InjectFromServiceLocator] protected readonly IPlayerPersistenceManager _playerPersistenceManager = null!;
    [InjectFromServiceLocator] protected readonly IFeatureStatusProvider _featureStatusProvider = null!;

    protected KittyRiseData data => _dataHolder.getData();

    protected EventData status => _eventsDataHolder.getEventData(GameEventType.KittyRise);

    /// <summary>
    /// Not applied by the base: a subclass has to ask for it in its own isActive.
    /// </summary>
    protected bool isUnlocked => _featureStatusProvider.isFeatureUnlocked(GameFeatures.KITTY_RISE);

    /// <summary>
    /// Set by KittyRiseAutoExpireFlow and KittyRiseCompleteFlow, and keeps them from being due
    /// again once no gift is left.
    /// </summary>
    protected bool isEndSeen => _playerPersistenceManager.player.kittyRiseSaveData.isEventOverPopupSeen;

    public abstract bool isActive();
}
