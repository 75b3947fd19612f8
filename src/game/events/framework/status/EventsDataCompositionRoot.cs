using Velmora.Game.App.Contexts;
using Velmora.Game.Core.Device;
using Velmora.Game.Events.Framework.Moments;

namespace Velmora.Game.Events.Framework.Status;

/// <summary>Puts together what every event stands on: the status, the list of events, their flows and the stage.</summary>
public sealed class EventsDataCompositionRoot : EventCompositionRoot
{
    protected override void compose()
    {
        var holder = new EventsDataHolder();
        register<IEventsDataSetter>(holder);
        register<IEventsDataHolder>(holder);
        var requester = register<IEventsStatusRequester>(new EventsStatusRequester(get<IDeviceIdentifierProvider>().getDeviceId));
        requester.onDataRecieved += holder.setData;
        requester.onDataRecieved += logEventsStatus;
        register(new LiveEvents(holder, get<IFeatureStatusProvider>()));
        register(new EventFlowCatalogue(services));
        register(new EventStage());
        register(new EventBoards());
    }

    private static void logEventsStatus(IEnumerable<EventData> events) => Log.info("Events status: " + string.Join('\n', events));
}
