using Newtonsoft.Json.Linq;
using Velmora.Server.Clubs;

namespace Velmora.Server.Inbox;

/// <summary>Hands out the messages that a game doesn't have yet.</summary>
public sealed class GetUserInbox : ServerCommand
{
    public override CommandReply execute(CommandRequest request)
    {
        // Help that came while the game was closed is filed only now.
        new Clubhouse(request).findOwn();
        return CommandReply.success(
            new JObject { ["messages"] = new Mailbox(request).readAfter(request.number("timestamp")), ["timestamp"] = request.now });
    }
}
