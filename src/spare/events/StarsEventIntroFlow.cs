using Velmora.Game.Events.Stars.Flows;

namespace Velmora.Spare.Events;

/// <summary>Says how the event works, and counts the player's stars as seen. No place among the flows names it today.</summary>
public sealed class StarsEventIntroFlow : StarsEventFlow
{
    protected override Task run() => noteIfRead(_controller.performIntroFlow());
}
