using Velmora.Server.Neighbours;
using StatusCode = Velmora.Game.Net.Transport.ClientServerAPICodes.StatusCode;

namespace Velmora.Server.Clubs.Commands;

/// <summary>A command that only a member may send, about their own club.</summary>
public abstract class MemberCommand : ServerCommand
{
    public sealed override CommandReply execute(CommandRequest request)
    {
        var clubhouse = new Clubhouse(request);
        return clubhouse.findOwn() is { } club && (!namesClub || club.id == request.number("groupId"))
            ? execute(request, clubhouse, club)
            : new CommandReply(StatusCode.GROUP_NOT_FOUND);
    }

    /// <summary>Whether the request says which club it means.</summary>
    protected virtual bool namesClub => true;

    protected abstract CommandReply execute(CommandRequest request, Clubhouse clubhouse, StoredClub club);

    /// <summary>The member whom a field of the request names by the id that the sender was shown.</summary>
    protected static ClubMember? findMember(CommandRequest request, StoredClub club, string field) =>
        club.find(new People(request).resolve(request.text(field)));
}
