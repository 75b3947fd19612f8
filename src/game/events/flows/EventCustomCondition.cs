namespace Velmora.Game.Events.Flows;

/// <summary>A condition that asks a function.</summary>
public sealed class EventCustomCondition(Func<bool> condition) : IEventFlowCondition
{
    public bool isActive() => condition();
}
