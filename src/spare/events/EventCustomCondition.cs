using Velmora.Game.Events.Flows;

namespace Velmora.Spare.Events;

/// <summary>A condition that asks a function. No flow has one today.</summary>
public sealed class EventCustomCondition(Func<bool> condition) : IEventFlowCondition
{
    public bool isActive() => condition();
}
