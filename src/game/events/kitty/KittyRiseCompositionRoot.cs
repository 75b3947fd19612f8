/*
 * Builds the objects of the kitty rise and wires the path of its data. A reply goes from the
 * requester to onDataReceived, which checks the feature and the save and then sets the holder; the
 * holder's event passes the state on to the data context and the expiration monitor. One holder
 * stands behind both the reading and the setting interface, so what is set through one is read
 * through the other.
 */
using Velmora.Game.Account.Progress;
using Velmora.Game.App.Contexts;
using Velmora.Game.Core.Registry;
using Velmora.Game.Economy.Payments;
using Velmora.Game.Events.Framework;
using Velmora.Game.Events.Kitty.Flows;
using Velmora.Game.Events.Kitty.Screens;

namespace Velmora.Game.Events.Kitty;

/// <summary>Puts the kitty rise together.</summary>
public sealed class KittyRiseCompositionRoot : EventCompositionRoot
{
    protected override void compose()
    {
        var holder = new KittyRiseDataHolder();
        register<IKittyRiseDataHolder>(holder);
        register<IKittyRiseDataSetter>(holder);
        register(new KittyRiseGifts(get<IRewardPayer>()));
        register<IKittyRiseDataRequester>(new KittyRiseDataRequester()).onDataReceived += onDataReceived;
        services.registerService<IKittyRiseExpirationMonitor>(
            addContext(KittyRiseExpirationMonitor.NAME, new KittyRiseExpirationMonitor()));
        register(new KittyRiseHistoryRecorder());
        addFlows(addContext(KittyRiseEventContext.NAME, new KittyRiseEventContext(getPopupManager)));
        // The holder raises nothing on subscription, so the context is first filled by the next
        // setData.
        holder.onDataChanged += addContext(KittyRiseDataContext.NAME, new KittyRiseDataContext()).fill;
        // Passed as a factory: a reseter is made only when a tester asks for a reset.
        addEvent(new KittyRiseEvent(services.createWithInjection<KittyRiseEventReseter>));
    }

    private void addFlows(KittyRiseEventContext context)
    {
        flows.add(() => new KittyRiseIconFlow(context));
        flows.add(() => new KittyRiseIntroFlow(context));
        flows.add(() => new KittyRiseAutoExpireFlow(context));
        flows.add(() => new KittyRiseMilestoneIntroFlow(context));
        flows.add(() => new KittyRisePenaltyFlow(context));
        flows.add(() => new KittyRiseRewardCollectionFlow(context));
        flows.add(() => new KittyRiseCompleteFlow(context));
        // Combines the conditions of four other flows, which are created only when the catalogue
        // calls this factory.
        flows.add(() => new KittyRiseMilestoneIntroFlowCondition(flows.create<KittyRiseRewardCollectionFlowCondition>(),
            flows.create<KittyRiseCompleteFlowCondition>(), flows.create<KittyRisePenaltyFlowCondition>(),
            flows.create<KittyRiseIntroFlowCondition>()));
    }

    private void onDataReceived(KittyRiseData data)
    {
        // A locked feature puts Empty into the holder. As Empty isn't available, the save below
        // stays untouched.
        if (!get<IFeatureStatusProvider>().isFeatureUnlocked(GameFeatures.KITTY_RISE))
            data = KittyRiseData.Empty;
        var save = get<IPlayerPersistenceManager>().player.kittyRiseSaveData;
        // Another config version means another climb, so the save starts over. This comes before
        // setData, so that listeners who look at the save find that of the new climb.
        if (data.available && save.configVersion != data.configVersion)
            save.beginClimb(data);
        get<IKittyRiseDataSetter>().setData(data);
    }
}
