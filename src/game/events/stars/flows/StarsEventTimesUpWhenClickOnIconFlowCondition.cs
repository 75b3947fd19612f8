namespace Velmora.Game.Events.Stars.Flows;

/// <summary>Whether the time is up.</summary>
public sealed class StarsEventTimesUpWhenClickOnIconFlowCondition : StarsEventCondition
{
    public override bool isActive() => data.isEventExpired();
}
