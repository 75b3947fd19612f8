namespace Velmora.Game.Events;

/// <summary>Knows which live events are running for the player.</summary>
public interface IActiveEventMonitor
{
    List<GameEventType> getActiveEvents();
}
