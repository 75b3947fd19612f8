namespace Velmora.Game.Events.Stars.Flows;

/// <summary>Says how the event works, to a player who has earned a box without knowing.</summary>
public sealed class StarsEventMilestoneIntroFlow : StarsEventFlow
{
    protected override Task run() => noteIfRead(_controller.performMilestoneIntroFlow());
}
