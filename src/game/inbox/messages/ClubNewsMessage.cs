/*
 * Holds a single text, which ClubNewsMessageContext shows with its links converted.
 */
namespace Velmora.Game.Inbox.Messages;

/// <summary>News of the player's club.</summary>
public sealed class ClubNewsMessage : InboxMessage
{
    public Content content = new();

    public ClubNewsMessage() => type = InboxMessageTypes.CLUB_NEWS_MESSAGE;

    public sealed class Content
    {
        public string? message;
    }
}
