using Velmora.Game.Clubs.Net;
using StatusCode = Velmora.Game.Net.Transport.ClientServerAPICodes.StatusCode;

namespace Velmora.Server.Clubs.Commands;

/// <summary>Takes the member whom "deviceId" names out of the club: the sender, or for the owner anybody.</summary>
public class LeaveGroup : MemberCommand
{
    public override bool mayNameAnother => true;

    protected override CommandReply execute(CommandRequest request, Clubhouse clubhouse, StoredClub club)
    {
        if (findMember(request, club, "deviceId") is not { } member || (member.id != request.playerId && club.ownerId != request.playerId))
            return new CommandReply(StatusCode.PERMISSION_DENIED);
        var except = member.id == request.playerId ? null : request.deviceId;
        clubhouse.remove(club, member);
        clubhouse.announce(club, except);
        // The club's news may have to wait, and then no longer reach the one who has gone.
        request.tell(member.id, GroupUpdatedCommand.name, except: except);
        return CommandReply.success();
    }
}
