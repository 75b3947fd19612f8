/*
 * Pairs the command's name and the device id with the shape of the reply, in which both data and
 * its list of rooms may be null, so a reader must check the two.
 */
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Rooms.Screens.Rating;

/// <summary>Asks for the stars that this player has given to rooms.</summary>
public sealed class GetYourRoomRatingCommand(string deviceId) : SerializableServerCommand<GetYourRoomRatingCommand.Response>(name, deviceId)
{
    public const string name = "getYourRoomsRating";

    public sealed class Response : BaseResponse
    {
        public Data? data;

        public sealed class Data
        {
            public List<RoomRatingData>? rooms;
        }

        public sealed class RoomRatingData
        {
            public int roomId;
            public int rating;
        }
    }
}
