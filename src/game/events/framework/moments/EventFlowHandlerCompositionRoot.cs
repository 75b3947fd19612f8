using Velmora.Game.Account.Progress;
using Velmora.Game.App.Contexts;
using Velmora.Game.App.Scenes;
using Velmora.Game.Core.Events;
using Velmora.Game.Economy;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework.Hub;
using Velmora.Game.Events.Framework.Progression;
using Velmora.Game.Events.Framework.Selection;
using Velmora.Game.Events.Framework.Status;

namespace Velmora.Game.Events.Framework.Moments;

/// <summary>Connects the events that have been added with the moments of play and with the room.</summary>
public sealed class EventFlowHandlerCompositionRoot : EventCompositionRoot
{
    protected override void compose()
    {
        if (services.hasService<IGlobalEventFlowHandler>())
            return;
        register<IStartLevelEventsPanelDataHolder>(
            new StartLevelEventsPanelDataHolder(get<IEventsDataHolder>(), get<IFeatureStatusProvider>()));
        register<IEventsProgressionAvailabilityProvider>(new EventsProgressionAvailabilityProvider());
        addContext(EventsIconHandler.NAME, new EventsIconHandler());
        addContext(EventsIntroFlowHandler.NAME,
            new EventsIntroFlowHandler(get<IPlayerPersistenceManager>(), get<LiveEvents>(), get<ISceneLoader>()));
        addContext(StartLevelEventsMilestoneContext.NAME, new StartLevelEventsMilestoneContext());
        addMakers();
        register<IEventsDataUpdater>(new EventsDataUpdater());
        register<IGlobalEventFlowHandler>(new GlobalEventFlowHandler(
            chosenFirst(EventFlowLists.getPreLevelSceneEventFlows()),
            askedInTurn(EventFlowLists.get1stTimeRoomLoadFlows()),
            chosenFirst(EventFlowLists.getPostWinEventFlows()),
            askedInTurn(EventFlowLists.getPostLoseEventFlows()),
            chosenFirst(EventFlowLists.getPostRoomSceneLoadedEventFlows()),
            new AfterWinFlowFactory(
                EventFlowLists.getReturningRoomAfterWinFlow(), flows, get<ICurrencyManager>(), get<IEventManager>())));
    }

    private void addMakers()
    {
        flows.add(() => new EventsProgressFlow(services));
        flows.add(() => new NewEventFlow(flows.create<NewEventFlowCondition>()));
        flows.add(() => new EventsProgressEndFlowCondition(flows.create<EventsProgressFlowCondition>()));
    }

    private EventFlowFactory chosenFirst(EventFlowPlace[] list) => new(() => flows.entries(list));

    private SequentialEventFlowFactory askedInTurn(EventFlowPlace[] list) => new(new Queue<FlowEntry>(flows.entries(list)));
}
