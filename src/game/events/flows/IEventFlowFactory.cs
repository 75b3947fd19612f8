namespace Velmora.Game.Events.Flows;

/// <summary>Makes the one flow that is run for the present moment.</summary>
public interface IEventFlowFactory
{
    IEventFlow create();
}
