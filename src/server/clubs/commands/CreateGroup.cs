using Newtonsoft.Json.Linq;
using Velmora.Game.Clubs.Net;
using Velmora.Server.Clubs.Neighbours;
using StatusCode = Velmora.Game.Net.Transport.ClientServerAPICodes.StatusCode;

namespace Velmora.Server.Clubs.Commands;

/// <summary>Founds a club for a player who has none. The game takes the price.</summary>
public sealed class CreateGroup : ServerCommand
{
    public override CommandReply execute(CommandRequest request)
    {
        var clubhouse = new Clubhouse(request);
        if (request.accounts.findUser(request.deviceId) == null)
            return new CommandReply(StatusCode.USER_NOT_FOUND);
        if (ClubProfile.read(request) is not { } profile)
            return new CommandReply(StatusCode.INVALID_DATA);
        if (clubhouse.findOwn() != null)
            return new CommandReply(StatusCode.USER_IS_ALREADY_A_MEMBER_OF_THE_GROUP);
        // The town's clubs have the first claim on the neighbours.
        NeighbourClubs.foundOnce(request, clubhouse);
        var groupId = clubhouse.found(profile, request.playerId, clubhouse.now);
        request.tell(request.playerId, GroupUpdatedCommand.name, except: request.deviceId);
        return CommandReply.success(new JObject { ["groupId"] = groupId });
    }
}
