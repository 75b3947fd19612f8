using Newtonsoft.Json.Linq;
using Velmora.Server.Clubs.Quest;
using StatusCode = Velmora.Game.Net.Transport.ClientServerAPICodes.StatusCode;

namespace Velmora.Server.Clubs.Commands;

/// <summary>The player's own club. Without one the record is empty, which makes the game forget the last.</summary>
public sealed class GetUserGroup : ServerCommand
{
    public override CommandReply execute(CommandRequest request)
    {
        var clubhouse = new Clubhouse(request);
        return clubhouse.findOwn() is { } club
            ? CommandReply.success(QuestReport.addTo(new ClubRecords(request, clubhouse.config).describe(club), request, club))
            : new CommandReply(StatusCode.GROUP_NOT_FOUND,
                QuestReport.addTo(new JObject { ["groupId"] = 0, ["members"] = new JArray() }, request, null));
    }
}
