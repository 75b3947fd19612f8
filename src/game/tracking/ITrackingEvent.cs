namespace Velmora.Game.Tracking;

/// <summary>An event that takes its values from a record.</summary>
public interface ITrackingEvent
{
    /// <summary>Copies the record's values. Answers with the event itself, or with null when there is nothing to report.</summary>
    ITrackingEvent? FillEvent(ITrackingData? data, int index);
}
