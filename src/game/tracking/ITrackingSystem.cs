namespace Velmora.Game.Tracking;

/// <summary>The game's analytics.</summary>
public interface ITrackingSystem
{
    /// <summary>Takes no more events in this run.</summary>
    void disable();

    void addEvent(TrackingEvent _event);

    void saveData();

    void saveEvents();

    void resetData();

    /// <summary>The session's number on the tracking server, 0 without one.</summary>
    int getSessionId();

    /// <summary>Reports one value of the game.</summary>
    void Invoke(Tracking type, TrackingParam value);
}
