/*
 * Looks up a club by the groupId of the request and describes it, whether or not the sender
 * belongs to it.
 */
using StatusCode = Velmora.Game.Net.Transport.ClientServerAPICodes.StatusCode;

namespace Velmora.Server.Clubs.Commands;

/// <summary>Any club, as everybody may see it.</summary>
public sealed class GetGroupInfo : ServerCommand
{
    public override CommandReply execute(CommandRequest request)
    {
        var clubhouse = new Clubhouse(request);
        return clubhouse.find(request.number("groupId")) is { } club
            ? CommandReply.success(new ClubRecords(request, clubhouse.config).describe(club))
            : new CommandReply(StatusCode.GROUP_NOT_FOUND);
    }
}
