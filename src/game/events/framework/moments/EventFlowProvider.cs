using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;

namespace Velmora.Game.Events.Framework.Moments;

/// <summary>The flows that a tester can play by hand: what follows a win, a loss or joining, for one event or for all.</summary>
public sealed class EventFlowProvider(IServiceLocator serviceLocator)
{
    public List<FlowEntry> getGlobalPostWinFlows() => list(EventFlowLists.getGlobalPostWinFlows());

    public List<FlowEntry> getPostWinFlowsFor(GameEventType eventType) => getFlowsFor(eventType, static one => one.testedAfterWin);

    public List<FlowEntry> getPostLoseFlowsFor(GameEventType eventType) => getFlowsFor(eventType, static one => one.testedAfterLoss);

    public List<FlowEntry> getJoinsFlowsFor(GameEventType eventType) => getFlowsFor(eventType, static one => one.testedAfterJoining);

    private List<FlowEntry> getFlowsFor(GameEventType eventType, Func<EventProfile, IReadOnlyList<EventFlowPlace>?> getFlows) =>
        LiveEvents.findProfile(eventType) is { } profile ? list(getFlows(profile) ?? throw new NotImplementedException()) : [];

    private List<FlowEntry> list(IEnumerable<EventFlowPlace> flows) => serviceLocator.getService<EventFlowCatalogue>().entries(flows);
}
