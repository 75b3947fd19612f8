namespace Velmora.Game.Events.Framework;

/// <summary>Replaces what is held of an event.</summary>
public interface IEventDataSetter<in TData>
{
    void setData(TData data);
}
