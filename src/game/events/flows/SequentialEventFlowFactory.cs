namespace Velmora.Game.Events.Flows;

/// <summary>Makes sequences that ask each condition at its own turn.</summary>
public sealed class SequentialEventFlowFactory(Queue<FlowEntry> getFlows) : IEventFlowFactory
{
    public IEventFlow create() => new EventFlowConditionalSequence(getFlows);
}
