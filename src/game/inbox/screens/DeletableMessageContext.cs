/*
 * Makes deletion a matter of two steps. The delete command only raises askForDelete, cancel lowers
 * it, and confirm does the actual deletion.
 */
using Velmora.Game.Inbox.Messages;

namespace Velmora.Game.Inbox.Screens;

/// <summary>A row that asks before it is deleted.</summary>
public abstract class DeletableMessageContext : MessageItemContext
{
    protected DeletableMessageContext(string prefix, InboxMessage source, string? sender, string? text) : base(prefix, source, sender, text)
    {
        askForDelete = false;
        onItemDelete = () => askForDelete = true;
        onItemDeleteCancel = () => askForDelete = false;
    }

    public bool askForDelete { get => getValue<bool>(); set => setValue(value); }

    public Action? onItemDelete { get => getValue<Action>(); set => setValue(value); }

    public Action? onItemDeleteCancel { get => getValue<Action>(); set => setValue(value); }

    /// <summary>
    /// Not set here, because deleting needs the list and the manager; the initializers of deletable
    /// messages assign it.
    /// </summary>
    public Action? onItemDeleteConfirm { get => getValue<Action>(); set => setValue(value); }
}
