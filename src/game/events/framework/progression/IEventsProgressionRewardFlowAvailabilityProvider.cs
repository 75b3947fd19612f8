namespace Velmora.Game.Events.Framework.Progression;

/// <summary>Knows whether an event has a reward waiting.</summary>
public interface IEventsProgressionRewardFlowAvailabilityProvider
{
    bool hasActiveRewardFlow();

    /// <summary>The first of those events; 0, which is none, where there is no such.</summary>
    GameEventType getActiveRewardFlow();
}
