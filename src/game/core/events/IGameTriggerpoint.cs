namespace Velmora.Game.Core.Events;

/// <summary>Watches a level for one moment.</summary>
public interface IGameTriggerpoint<T>
{
    event Action<T>? fulfilled;
}
