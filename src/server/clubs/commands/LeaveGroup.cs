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
        // While the one who goes still hears of it.
        clubhouse.announce(club, member.id == request.playerId ? null : request.deviceId);
        clubhouse.remove(club, member);
        return CommandReply.success();
    }
}
