/*
 * Creates the services, contexts and flows of the stars event and connects them. New data goes
 * from the requester to the holder, and the holder's change event fills the context; the
 * expiration monitor asks for new data when time is up. composeData runs first, because the later
 * steps look up what it registers. Both variants of the event share one context.
 */
using Velmora.Game.Account.Levels;
using Velmora.Game.Account.Progress;
using Velmora.Game.Core.Device;
using Velmora.Game.Core.Events;
using Velmora.Game.Core.Registry;
using Velmora.Game.Economy.Payments;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework;
using Velmora.Game.Events.Stars.Data;
using Velmora.Game.Events.Stars.Flows;
using Velmora.Game.Events.Stars.Screens;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Events.Stars;

/// <summary>Puts the stars event together.</summary>
public sealed class StarsEventCompositionRoot : EventCompositionRoot
{
    protected override void compose()
    {
        // composeController registers this service, so its presence means that the event has been
        // put together; a second pass would create and subscribe it all again.
        if (services.hasService<IStarsEventController>())
            return;
        composeData();
        var context = addContext(StarsEventContext.NAME,
            new StarsEventContext(getPopupManager, addContext(StarsEventFlyItemsContext.NAME, new StarsEventFlyItemsContext())));
        get<IStarsEventDataHolder>().onDataChanged += context.fill;
        composeController(context);
        // The milestone intro depends on two other conditions, which are created along with it
        // when it is asked for, not now.
        flows.add(() => new StarsEventMilestoneIntroFlowCondition(flows.create<StarsEventIntroFlowCondition>(),
            flows.create<StarsEventRewardCollectionFlowCondition>()));
        addEvent(new StarsLiveEvent(StarsEventType.STARS_EVENT, context));
        addEvent(new StarsLiveEvent(StarsEventType.STARS_EVENT_FOR_BEGINNERS, context));
    }

    private void composeData()
    {
        var holder = new StarsEventDataHolder();
        // One object under two interfaces, so what is written through the setter is what readers
        // of the holder see.
        register<IStarsEventDataHolder>(holder);
        register<IStarsEventDataSetter>(holder);

        // It has to hear of a level before the controller does.
        var collector =
            register<IStarsEventLevelDataCollector>(new StarsEventLevelDataCollector(get<ILevelProgression>(), get<IEventManager>()));
        var requester =
            register<IStarsEventDataRequester>(new StarsEventDataRequester(collector, register(new StarsEventBoxes(get<IRewardPayer>()))));
        requester.onDataUpdated += holder.setData;
        register<IStarsEventReseter>(new StarsEventReseter());
        var monitor = addContext(StarsEventExpirationMonitor.NAME, new StarsEventExpirationMonitor());
        services.registerService<IStarsEventExpirationMonitor>(monitor);
        monitor.onExpired += () => requester.requestAsync().forget();
    }

    private void composeController(StarsEventContext context)
    {
        var opening = addContext(SendOpenStarsEventContext.NAME,
            new SendOpenStarsEventContext(new OpenStarsEventSender(get<IDeviceIdentifierProvider>(), get<ICommandSender>())));
        var animation = register(new StarsEventAnimationHandler(context));
        // The box is paid at the moment that the animation names. StarsEventBoxes must be
        // registered before this line, which composeData has done.
        animation.onTimeToApplyReward += get<StarsEventBoxes>().payFirst;
        var manualAnimation = services.injectFields(new StarsEventManualAnimationHandler(new StarsEventManualAnimationPlayer(context)));
        register<IStarsEventController>(new StarsEventController(context, opening, createIconClickFlows, animation, manualAnimation));
    }

    /// <summary>
    /// Handed to the controller as a method, so each call builds a new queue and no run finds
    /// entries used up by another.
    /// </summary>
    private SequentialEventFlowFactory createIconClickFlows() => new(new Queue<FlowEntry>(
    [
        flows.entry<StarsEventTimesUpWhenClickOnIconFlowCondition, StarsEventTimesUpFlow>(),
        flows.entry<StarsEventIntroFlowCondition, StarsEventMilestoneIntroFlowManuallyOpened>(),
    ]));
}
