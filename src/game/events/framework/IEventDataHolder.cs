namespace Velmora.Game.Events.Framework;

/// <summary>Holds what the server last said of an event.</summary>
public interface IEventDataHolder<out TData>
{
    event Action<TData> onDataChanged;

    TData getData();
}
