namespace Velmora.Game.Tracking.Events;

/// <summary>The player has given stars to a room. The server's ratings of the rooms are made of these.</summary>
public sealed class RoomRateEvent(int roomId, float rating, int sessionId) : TrackingEvent(TrackingEventType.ROOM_RATE, sessionId)
{
    public int roomId = roomId;
    public float rating = rating;
}
