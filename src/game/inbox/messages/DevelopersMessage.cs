namespace Velmora.Game.Inbox.Messages;

/// <summary>One message of a conversation between the player and the game's team.</summary>
public sealed class DevelopersMessage : InboxMessage
{
    public const int FROM_TEAM = 1;
    public const int FROM_PLAYER = 2;

    public Content content = new();

    public DevelopersMessage() => type = InboxMessageTypes.DEVELOPERS_MESSAGE;

    public DevelopersMessage(string id) : this() => this.id = id;

    public sealed class Content
    {
        public string? message;
        public string? from;
        public bool readOnly;
        public int direction;

        /// <summary>The message that this one answers; empty for the first of a conversation.</summary>
        public string? replyTo;
    }
}
