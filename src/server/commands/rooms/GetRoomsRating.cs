namespace Velmora.Server.Commands.Rooms;

/// <summary>Tells the mean rating of each room.</summary>
public sealed class GetRoomsRating : ServerCommand
{
    public override CommandReply execute(CommandRequest request) => CommandReply.success(new RoomRatings(request.database).ofAll());
}
