/*
 * Writes only the class name of an event, or the type and value of a report, to the log and keeps
 * nothing, so saving and resetting have nothing to do.
 */
using Velmora.Engine;

namespace Velmora.Game.Tracking;

/// <summary>Stands where no analytics are collected: reports end in the log.</summary>
public sealed class LoggedTrackingSystem : ITrackingSystem
{
    /// <summary>
    /// Once set, it stays set for this object's life.
    /// </summary>
    private bool _isDisabled;

    public void disable() => _isDisabled = true;

    public void addEvent(TrackingEvent _event)
    {
        if (!_isDisabled)
            Log.info($"[Tracking] {_event.GetType().Name}");
    }

    public void saveData()
    {
    }

    public void saveEvents()
    {
    }

    public void resetData()
    {
    }

    public int getSessionId() => 0;

    public void Invoke(Tracking type, TrackingParam value)
    {
        if (!_isDisabled)
            Log.info($"[Tracking] {type} {value}");
    }
}
