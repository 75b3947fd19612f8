using Newtonsoft.Json.Linq;
using Velmora.Game.Inbox.Messages;
using StatusCode = Velmora.Game.Net.Transport.ClientServerAPICodes.StatusCode;

namespace Velmora.Server.Inbox;

/// <summary>Keeps which of their messages a player has seen, read or deleted.</summary>
public sealed class SetUserInboxStatus : ServerCommand
{
    public override CommandReply execute(CommandRequest request)
    {
        if (request.data["items"] is not JArray items)
            return new CommandReply(StatusCode.INVALID_DATA);
        var mailbox = new Mailbox(request);
        foreach (var item in items.OfType<JObject>().Select(item => request with { data = item }))
            if ((InboxMessageStatuses)item.number("status") is var status && Enum.IsDefined(status))
                mailbox.setStatus(item.text("id"), status);
        return CommandReply.success(new JObject());
    }
}
