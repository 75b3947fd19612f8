namespace Velmora.Game.Events.Stars.Flows;

/// <summary>Whether a sub-event runs whose intro the player has not read.</summary>
public sealed class StarsEventIntroFlowCondition : StarsEventCondition
{
    public override bool isActive() => !saved.isIntroShown(data.getEventId(), data.getSubEventId()) && !data.isEventExpired();
}
