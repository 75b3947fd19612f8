/*
 * Holds the steps that all answers to a request for help share. Subclasses choose only the kind,
 * and HelpDesk decides whether the answer may be given.
 */
using Newtonsoft.Json.Linq;
using Velmora.Server.Clubs.Help;
using StatusCode = Velmora.Game.Net.Transport.ClientServerAPICodes.StatusCode;

namespace Velmora.Server.Clubs.Commands;

/// <summary>Answers the request of another member, once.</summary>
public abstract class AnswerCommand(HelpKind kind) : MemberCommand
{
    protected override CommandReply execute(CommandRequest request, Clubhouse clubhouse, StoredClub club)
    {
        if (!request.isSender("from"))
            return new CommandReply(StatusCode.PERMISSION_DENIED);
        // An unknown asker and an answer that the desk turns down, such as a second one, get the
        // same refusal.
        if (findMember(request, club, "to") is not { } asker || !new HelpDesk(request, clubhouse.config, club).answer(asker, kind))
            return new CommandReply(kind.refused);
        clubhouse.announce(club);
        return CommandReply.success(new JObject());
    }
}
