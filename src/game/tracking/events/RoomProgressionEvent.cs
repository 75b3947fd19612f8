/*
 * Reports the opening of a box by copying the room record's asset, place and counts when it is
 * filled. The record's roomOrder becomes order, and roomType is written as 1 whatever the record
 * holds.
 */
using Velmora.Game.Tracking.State;

namespace Velmora.Game.Tracking.Events;

/// <summary>A box was opened.</summary>
public sealed class RoomProgressionEvent(int sessionId) : FilledEvent<TrackingRoomData>(TrackingEventType.ROOM_PROGRESSION, sessionId)
{
    public string? assetName;
    public int assetId, assetVersion, roomId, order, roomType;
    public int openedBoxes, totalBoxes, roomsCompleted, bonusProjectsCompleted, levelId;

    protected override void fill(TrackingRoomData data)
    {
        (assetId, assetName, assetVersion, roomId, order, roomType) =
            (data.assetId, data.assetName, data.assetVersion, data.roomId, data.roomOrder, 1);
        (openedBoxes, totalBoxes, roomsCompleted, levelId) = (data.openedBoxes, data.totalBoxes, data.roomsCompleted, data.levelId);
    }
}
