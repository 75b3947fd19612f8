namespace Velmora.Game.Core.Events;

/// <summary>Watches for a moment of which there is nothing more to tell.</summary>
public interface IGameTriggerpoint
{
    event Action? fulfilled;
}
