namespace Velmora.Game.Events.Framework.Selection;

/// <summary>Starts the events that the player has picked.</summary>
public interface IEventActivator
{
    Task activateEventsAsync(IEnumerable<GameEventType> events);

    /// <summary>Tells the server of a pick without starting anything. Nothing else makes an event the player's.</summary>
    /// <returns>Those that can be played.</returns>
    Task<List<GameEventType>> pickAsync(params IEnumerable<GameEventType> events);
}
