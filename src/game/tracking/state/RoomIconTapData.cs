/*
 * Joins the tapped icon to a room. Only the room's id, order and box are taken over; the other
 * inherited fields keep their defaults.
 */
using Velmora.Game.Tracking.Events;

namespace Velmora.Game.Tracking.State;

/// <summary>Which icon was tapped in which room.</summary>
public sealed class RoomIconTapData : TrackingRoomData
{
    public RoomIconTapEvent.RoomIconType roomIconType;

    public RoomIconTapData(TrackingRoomData room, RoomIconTapEvent.RoomIconType iconType) =>
        (roomId, roomOrder, boxId, roomIconType) = (room.roomId, room.roomOrder, room.boxId, iconType);
}
