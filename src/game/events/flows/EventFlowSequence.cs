namespace Velmora.Game.Events.Flows;

/// <summary>Chooses its flows as it starts, and runs them one after another.</summary>
public sealed class EventFlowSequence(IEnumerable<IEventFlow> activeFlows) : IEventFlow
{
    public void execute(Action next) => run(new Queue<IEventFlow>(activeFlows), next);

    private static void run(Queue<IEventFlow> flows, Action next)
    {
        if (flows.TryDequeue(out var flow))
            flow.executeOnce(() => run(flows, next));
        else
            next();
    }
}
