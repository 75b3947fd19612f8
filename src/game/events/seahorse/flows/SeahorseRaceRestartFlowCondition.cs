namespace Velmora.Game.Events.Seahorse.Flows;

/// <summary>Whether the player has picked the races, is in none, and there is time for another.</summary>
public sealed class SeahorseRaceRestartFlowCondition : SeahorseRaceCondition
{
    public override bool isActive() => entry is { joined: false, available: true, activated: true, completed: false };
}
