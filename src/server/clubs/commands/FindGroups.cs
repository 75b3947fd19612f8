using Velmora.Server.Neighbours;

namespace Velmora.Server.Clubs.Commands;

/// <summary>The clubs that would take the player and whose name holds a text, in capitals or not.</summary>
public sealed class FindGroups : ServerCommand
{
    public override CommandReply execute(CommandRequest request)
    {
        var (clubhouse, text) = (new Clubhouse(request), request.text("groupName").Trim());
        // Everybody would wait while a text as long as a book is looked for in each name. One letter too many is in none either.
        if (text.Length > ClubProfile.LONGEST_NAME)
            text = text[..(ClubProfile.LONGEST_NAME + 1)];
        return CommandReply.success(new ClubRecords(request, clubhouse.config).list(clubhouse, text));
    }
}
