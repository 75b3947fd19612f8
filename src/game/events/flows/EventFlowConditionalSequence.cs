namespace Velmora.Game.Events.Flows;

/// <summary>Asks each condition when its turn has come, so that a flow can switch later ones on or off.</summary>
public sealed class EventFlowConditionalSequence(IEnumerable<FlowEntry> activeFlows) : IEventFlow
{
    private readonly Queue<FlowEntry> _activeFlows = new(activeFlows);

    public void execute(Action next) => run(new Queue<FlowEntry>(_activeFlows), next);

    private static void run(Queue<FlowEntry> entries, Action next)
    {
        while (entries.TryDequeue(out var entry))
        {
            if (!entry.isDue(nameof(EventFlowConditionalSequence)))
                continue;
            entry.createFlow().executeOnce(() => run(entries, next));
            return;
        }
        next();
    }
}
