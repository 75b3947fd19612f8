namespace Velmora.Game.Events.Framework;

/// <summary>Holds an event's record, and announces every record, also one that equals the last.</summary>
/// <param name="empty">What is held before the first reply.</param>
public class EventDataHolder<TData>(TData empty) : IEventDataHolder<TData>, IEventDataSetter<TData>
{
    private TData _data = empty;

    public event Action<TData>? onDataChanged;

    public TData getData() => _data;

    public virtual void setData(TData data)
    {
        _data = data;
        onDataChanged?.Invoke(data);
    }
}
