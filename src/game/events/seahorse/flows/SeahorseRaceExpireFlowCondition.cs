namespace Velmora.Game.Events.Seahorse.Flows;

/// <summary>Whether the time of the player's race is up. One with a prize is never closed away unseen.</summary>
public sealed class SeahorseRaceExpireFlowCondition : SeahorseRaceCondition
{
    public override bool isActive() =>
        data.available && data.isEventExpired() && !data.hasReward() && entry is { available: true, joined: true, completed: false };
}
