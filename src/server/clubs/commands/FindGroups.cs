using Velmora.Server.Neighbours;

namespace Velmora.Server.Clubs.Commands;

/// <summary>The clubs that would take the player and whose name holds a text, in capitals or not.</summary>
public sealed class FindGroups : ServerCommand
{
    public override CommandReply execute(CommandRequest request)
    {
        var clubhouse = new Clubhouse(request);
        var found = clubhouse.list(request.text("groupName").Trim());
        return CommandReply.success(new ClubRecords(request, clubhouse.config).list(found, request.number("level")));
    }
}
