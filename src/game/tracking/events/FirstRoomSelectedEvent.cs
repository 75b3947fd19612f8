namespace Velmora.Game.Tracking.Events;

/// <summary>The player has chosen their first room.</summary>
public sealed class FirstRoomSelectedEvent(FirstRoomSelectedEventParameters choice, int sessionId)
    : TrackingEvent(TrackingEventType.FIRST_ROOOM_SELECTED_EVENT, sessionId)
{
    public int roomId = choice.roomId;
    public bool swiped = choice.additionalRoomsNumber != 0;
    public List<int> rooms = [.. choice.rooms];
    public int additionalRoomsNumber = choice.additionalRoomsNumber;
}
