namespace Velmora.Game.Events.Framework.Selection;

/// <summary>Starts the events that the player has picked.</summary>
public interface IEventActivator
{
    Task activateEventsAsync(IEnumerable<GameEventType> events);
}
