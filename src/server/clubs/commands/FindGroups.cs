using Velmora.Server.Neighbours;

namespace Velmora.Server.Clubs.Commands;

/// <summary>The clubs that would take the player and whose name holds a text, in capitals or not.</summary>
public sealed class FindGroups : ServerCommand
{
    public override CommandReply execute(CommandRequest request)
    {
        var (clubhouse, people, text) = (new Clubhouse(request), new People(request), request.text("groupName").Trim());
        var found = clubhouse.readAll()
            .Where(club => club.profile.isOpen && club.shownTo(people).name.Contains(text, StringComparison.OrdinalIgnoreCase));
        return CommandReply.success(new ClubRecords(request, clubhouse.config).list(found, request.number("level")));
    }
}
