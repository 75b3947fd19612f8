namespace Velmora.Game.Events.Framework.Progression;

/// <summary>Knows which events are in play.</summary>
public interface IEventsProgressionAvailabilityProvider
{
    bool isEventAvailable(GameEventType eventType);
}
