/*
 * Replaces the club's profile with the one in the request, for its owner alone.
 */
using StatusCode = Velmora.Game.Net.Transport.ClientServerAPICodes.StatusCode;

namespace Velmora.Server.Clubs.Commands;

/// <summary>Lets the owner change the club.</summary>
public sealed class UpdateGroup : MemberCommand
{
    protected override CommandReply execute(CommandRequest request, Clubhouse clubhouse, StoredClub club)
    {
        if (club.ownerId != request.playerId)
            return new CommandReply(StatusCode.PERMISSION_DENIED);
        // Ownership is tested before this, so another member is refused for that reason even if
        // the profile cannot be read.
        if (ClubProfile.read(request) is not { } profile)
            return new CommandReply(StatusCode.INVALID_DATA);
        clubhouse.change(club, profile);
        clubhouse.announce(club, request.deviceId);
        return CommandReply.success();
    }
}
