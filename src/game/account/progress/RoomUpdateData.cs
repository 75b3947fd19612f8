using Newtonsoft.Json;
using Velmora.Game.Economy;
using Velmora.Game.Rooms.Scene.Data;

namespace Velmora.Game.Account.Progress;

/// <summary>The part of the progress that an update of one room sends.</summary>
public sealed class RoomUpdateData(int roomId, RoomSave room, CurrencyContainer currencies) : CurrencyUpdateData(currencies)
{
    [JsonProperty("RoomsSave")] public RoomsData rooms = new() { rooms = { [roomId] = room }, currentRoomId = roomId };

    public sealed class RoomsData
    {
        public Dictionary<int, RoomSave> rooms = [];
        public int currentRoomId;
    }
}
