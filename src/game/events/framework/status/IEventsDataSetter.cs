namespace Velmora.Game.Events.Framework.Status;

/// <summary>Replaces the flags of all events.</summary>
public interface IEventsDataSetter
{
    void setData(IEnumerable<EventData> events);
}
