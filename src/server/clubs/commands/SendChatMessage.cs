/*
 * Adds a text to the chat of the sender's club and replies with the chat as it stands afterwards.
 */
using StatusCode = Velmora.Game.Net.Transport.ClientServerAPICodes.StatusCode;

namespace Velmora.Server.Clubs.Commands;

/// <summary>Writes into the chat of the player's club.</summary>
public sealed class SendChatMessage : MemberCommand
{
    protected override CommandReply execute(CommandRequest request, Clubhouse clubhouse, StoredClub club)
    {
        var (chat, text) = (new ClubChat(request, club), request.text("text").toOneLine());
        // The length is measured after toOneLine, so the limit holds for the text that is written.
        if (string.IsNullOrWhiteSpace(text) || text.Length > ClubChat.LONGEST_TEXT)
            return new CommandReply(StatusCode.INVALID_DATA);
        if (chat.isFlooding)
            return new CommandReply(StatusCode.ACTION_IS_NOT_AVAILABLE);
        chat.write(text);
        return CommandReply.success(chat.read());
    }
}
