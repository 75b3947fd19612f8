using Velmora.Game.Account.Social;
using Velmora.Game.Inbox.Messages;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Inbox.Screens;

/// <summary>What every row of the inbox shows. The beginning of its id says in which tab it stands.</summary>
public abstract class MessageItemContext : DataContext
{
    protected MessageItemContext(string prefix, InboxMessage source, string? sender, string? text)
    {
        id = prefix + source.id;
        messageId = source.id;
        type = source.type.ToString();
        messageRead = source.status == InboxMessageStatuses.READ;
        messageState = messageRead ? 0 : 1;
        address = sender ?? "";
        message = text ?? "";
    }

    public string messageId { get; }

    /// <summary>Chooses the look of the row.</summary>
    public string? type { get => getValue<string>(); set => setValue(value); }

    /// <summary>The sender.</summary>
    public string? address { get => getValue<string>(); set => setValue(value); }

    public string? message { get => getValue<string>(); set => setValue(value); }

    public IAvatarProvider? avatar { get => getValue<IAvatarProvider>(); set => setValue(value); }

    public bool messageRead { get => getValue<bool>(); set => setValue(value); }

    /// <summary>0 when it has been read, otherwise 1.</summary>
    public int messageState { get => getValue<int>(); set => setValue(value); }
}
