using Newtonsoft.Json;
using Velmora.Game.Net.Transport;

namespace Velmora.Spare.Rooms;

/// <summary>Asks how all players together have rated each room. No screen sends it today.</summary>
public sealed class GetRoomRatingCommand(string deviceId) : SerializableServerCommand<GetRoomRatingCommand.Response>(name, deviceId)
{
    public const string name = "getRoomsRating";

    public sealed class Response : BaseResponse
    {
        public Data? data;

        public sealed class Data
        {
            public List<RoomRatingData>? rooms;
        }

        public sealed class RoomRatingData
        {
            [JsonProperty("roomId")] public int roomID;
            [JsonProperty("rating")] public float roomRating;
        }
    }
}
