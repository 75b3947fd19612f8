namespace Velmora.Game.Rooms.Screens.Rating;

/// <summary>The stars that the player has given to rooms.</summary>
public sealed class RoomRateData(IEnumerable<(int roomId, int rating)> ratings)
{
    private static readonly Shared<RoomRateData> _empty = new(static () => new RoomRateData([]));

    private readonly List<(int roomId, int rating)> _roomsRating = [.. ratings];

    /// <summary>Stands for the ratings until the server has answered.</summary>
    public static RoomRateData Empty => _empty.value;

    /// <summary>0 for a room that has not been rated.</summary>
    public int getRatingByRoomID(int roomID) => _roomsRating.Find(pair => pair.roomId == roomID).rating;

    public void setRatingForRoomID(int roomID, int rating)
    {
        _roomsRating.RemoveAll(pair => pair.roomId == roomID);
        _roomsRating.Add((roomID, rating));
    }
}
