using Velmora.Game.Inbox.Messages;

namespace Velmora.Game.Inbox.Screens;

/// <summary>A row that can be opened alone.</summary>
public class GlobalMessageItemContext(string prefix, InboxMessage source, string? sender, string? text)
    : DeletableMessageContext(prefix, source, sender, text)
{
    public Action? onItemClick { get => getValue<Action>(); set => setValue(value); }
}
