using Velmora.Game.Core.Json;

namespace Velmora.Game.Rooms.Scene.Data;

/// <summary>How far the player has furnished which room.</summary>
[KeepsUnknown]
public sealed class RoomsSave
{
    public Dictionary<int, RoomSave> rooms = [];
    public int currentRoomId;

    /// <summary>Adds a room in which nothing is open yet; an error when it has a record already.</summary>
    public RoomSave addRoom(int roomId)
    {
        var room = new RoomSave { roomId = roomId, openItems = [], viewedItems = [] };
        rooms.Add(roomId, room);
        return room;
    }

    /// <summary>The record of a room; an empty one is added where there is none.</summary>
    public RoomSave getRoomSaveByRoomId(int roomId) => rooms.TryGetValue(roomId, out var room) ? room : addRoom(roomId);

    /// <summary>The rooms that are being furnished. One that is switched off or gone keeps nobody from the others.</summary>
    public IEnumerable<RoomSave> getBegun(RoomsConfig config) => rooms.Values.Where(room => room.inProgress && config.hasRoom(room.roomId));

    public void updateRoomData(RoomSave roomSave, int roomId) => rooms[roomId] = roomSave;
}
