/*
 * Holds the steps that all requests for help share, with the kind chosen by the subclass.
 */
using Newtonsoft.Json.Linq;
using Velmora.Server.Clubs.Help;

namespace Velmora.Server.Clubs.Commands;

/// <summary>Opens a request of the player in their club.</summary>
public abstract class AskCommand(HelpKind kind) : MemberCommand
{
    protected override CommandReply execute(CommandRequest request, Clubhouse clubhouse, StoredClub club)
    {
        if (!new HelpDesk(request, clubhouse.config, club).ask(kind))
            return new CommandReply(kind.alreadyAsked);
        // A refused request has returned above, so the club hears only of those that were opened.
        clubhouse.announce(club);
        return CommandReply.success(new JObject());
    }
}
