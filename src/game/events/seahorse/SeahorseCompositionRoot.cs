/*
 * Creates and registers the services, contexts and event of the seahorse race. Data from the
 * requests reaches the rest through the holder's onDataChanged, which feeds the popup controller
 * and then the remembered standings.
 */
using Velmora.Game.Account.Progress;
using Velmora.Game.Core.Device;
using Velmora.Game.Core.Registry;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Events.Framework;
using Velmora.Game.Events.Seahorse.Data;
using Velmora.Game.Events.Seahorse.Screens;

namespace Velmora.Game.Events.Seahorse;

/// <summary>Puts the seahorse race together.</summary>
public sealed class SeahorseCompositionRoot : EventCompositionRoot
{
    protected override void compose()
    {
        // One object serves as both reader and setter, so both interfaces see the same data.
        var holder = new SeahorseDataHolder();
        register<ISeahorseDataHolder>(holder);
        register<ISeahorseDataSetter>(holder);
        // The controller is looked up when data arrives, because it is registered only further
        // down.
        holder.onDataChanged += data => get<ISeahorseRacePopupController>().setData(data);
        register<ISeahorseDataRequester>(new SeahorseDataRequester());
        services.registerService<ISeahorseExpirationMonitor>(addContext(SeahorseExpirationMonitor.NAME, new SeahorseExpirationMonitor()));

        // The sender and the reward applier share this object, so both work on the same claims.
        var claims = new EventClaims(services, CompleteSeahorseEventCommand.name, RewardTypes.SEAHORSE);
        register<ICompleteSeahorseEventSender>(new CompleteSeahorseEventSender(claims));
        register<ISeahorseRewardApplier>(new SeahorseRewardApplier(claims));

        // The player's data is looked up at each use, but the device identifier provider is
        // fetched now, so it must already be registered.
        var standings = new SeahorseRaceUserDataProvider(() => get<IPlayerPersistenceManager>().player.seahorseData,
            get<IDeviceIdentifierProvider>().getDeviceId);
        register<ISeahorseRaceUserDataProvider>(standings);
        holder.onDataChanged += standings.onDataChanged;

        register<ISeahorseRacePopupController>(
            new SeahorseRacePopupController(addContext(SeahorseRaceEventContext.NAME, new SeahorseRaceEventContext()), getPopupManager));
        register<ISeahorseDataUpdater>(new SeahorseDataUpdater());
        addContext(SeahorseRaceEventIconContext.NAME, new SeahorseRaceEventIconContext());
        addEvent(new SeahorseEvent(services.createWithInjection<SeahorseEventReseter>));
    }
}
