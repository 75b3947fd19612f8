namespace Velmora.Server.Commands.Rooms;

/// <summary>Tells a player the stars that they have given to rooms.</summary>
public sealed class GetYourRoomsRating : ServerCommand
{
    public override CommandReply execute(CommandRequest request) =>
        CommandReply.success(new RoomRatings(request.database).ofPlayer(request.playerId));
}
