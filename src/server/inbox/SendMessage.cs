using Velmora.Game.Inbox.Messages;
using StatusCode = Velmora.Game.Net.Transport.ClientServerAPICodes.StatusCode;

namespace Velmora.Server.Inbox;

/// <summary>Files what a player writes to the game's team. It waits for whoever runs the server: see <see cref="TeamMail"/>.</summary>
public sealed class SendMessage : ServerCommand
{
    private const int LONGEST_TEXT = 1000;
    private const int LONGEST_ID = 64;

    public override CommandReply execute(CommandRequest request)
    {
        var (text, replyTo, mailbox) = (request.text("message"), request.text("replyTo"), new Mailbox(request));
        if (!request.isSender("from"))
            return new CommandReply(StatusCode.PERMISSION_DENIED);
        if (string.IsNullOrWhiteSpace(text) || text.Length > LONGEST_TEXT || replyTo.Length > LONGEST_ID)
            return new CommandReply(StatusCode.INVALID_DATA);
        if (mailbox.isFlooding)
            return new CommandReply(StatusCode.ACTION_IS_NOT_AVAILABLE);
        var letter = new DevelopersMessage.Content
        {
            message = text,
            from = request.playerId,
            direction = DevelopersMessage.FROM_PLAYER,
            replyTo = replyTo,
        };
        mailbox.post(request.playerId, InboxMessageTypes.DEVELOPERS_MESSAGE, letter, request.playerId);
        return CommandReply.success();
    }
}
