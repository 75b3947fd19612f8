using Velmora.Server.Neighbours;

namespace Velmora.Server.Clubs.Commands;

/// <summary>The clubs that would take the player and whose name holds a text, in capitals or not.</summary>
public sealed class FindGroups : ServerCommand
{
    public override CommandReply execute(CommandRequest request)
    {
        var clubhouse = new Clubhouse(request);
        return CommandReply.success(new ClubRecords(request, clubhouse.config).list(clubhouse, request.text("groupName").Trim()));
    }
}
