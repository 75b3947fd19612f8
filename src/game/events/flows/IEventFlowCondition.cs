namespace Velmora.Game.Events.Flows;

/// <summary>Whether the flow that belongs to it should run.</summary>
public interface IEventFlowCondition
{
    bool isActive();
}
