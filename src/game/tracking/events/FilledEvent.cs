namespace Velmora.Game.Tracking.Events;

/// <summary>An event that is filled from one kind of record, and is not sent without it.</summary>
public abstract class FilledEvent<TData>(TrackingEventType type, int sessionId) : TrackingEvent(type, sessionId) where TData : ITrackingData
{
    public override ITrackingEvent? FillEvent(ITrackingData? data, int index)
    {
        if (data is not TData record)
            return null;
        fill(record);
        return this;
    }

    protected abstract void fill(TData data);
}
