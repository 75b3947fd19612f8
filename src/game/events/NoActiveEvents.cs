namespace Velmora.Game.Events;

/// <summary>Stands where there are no live events.</summary>
public sealed class NoActiveEvents : IActiveEventMonitor
{
    public List<GameEventType> getActiveEvents() => [];
}
