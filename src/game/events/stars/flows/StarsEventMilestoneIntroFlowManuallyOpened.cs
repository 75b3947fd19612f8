namespace Velmora.Game.Events.Stars.Flows;

/// <summary>Says how the event works, to a player who has pressed its icon.</summary>
public sealed class StarsEventMilestoneIntroFlowManuallyOpened : StarsEventFlow
{
    protected override Task run() => noteIfRead(_controller.performIntroFlowManuallyOpened());
}
