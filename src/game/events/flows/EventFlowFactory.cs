namespace Velmora.Game.Events.Flows;

/// <summary>Asks all conditions before any flow runs: a flow can't change which others run with it.</summary>
public sealed class EventFlowFactory(Func<IEnumerable<FlowEntry>> getFlows) : IEventFlowFactory
{
    private readonly List<FlowEntry> _eventFlows = [.. getFlows()];

    public EventFlowFactory(Func<OrderedDictionary<Func<IEventFlowCondition>, Func<IEventFlow>>> getFlows)
        : this(() => getFlows().Select(static pair => new FlowEntry(pair.Key, pair.Value)))
    {
    }

    public IEventFlow create() => _eventFlows.FindAll(static entry => entry.isDue(nameof(EventFlowFactory))) switch
    {
        [] => new EmptyFlow(),
        [var only] => only.createFlow(),
        _ => new EventFlowSequence(getActiveFlows()),
    };

    /// <summary>Each walk asks the conditions anew, and makes new flows.</summary>
    public IEnumerable<IEventFlow> getActiveFlows() =>
        _eventFlows.Where(static entry => entry.isDue()).Select(static entry => entry.createFlow());
}
