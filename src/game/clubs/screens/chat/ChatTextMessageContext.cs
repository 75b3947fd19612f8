namespace Velmora.Game.Clubs.Screens.Chat;

/// <summary>What a member has written.</summary>
public sealed class ChatTextMessageContext(ChatLine line) : ChatMessageContext("chatMessage", line)
{
    public string? text { get => getValue<string>(); set => setValue(value); }
}
