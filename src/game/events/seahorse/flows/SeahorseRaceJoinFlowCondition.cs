namespace Velmora.Game.Events.Seahorse.Flows;

/// <summary>Whether the race is on offer.</summary>
public sealed class SeahorseRaceJoinFlowCondition : SeahorseRaceCondition
{
    public override bool isActive() => entry is { joined: false, available: true, activated: false, completed: false };
}
