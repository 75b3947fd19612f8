using Velmora.Game.Inbox.Screens;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Inbox.Initializers;

/// <summary>The list of items that is being built, and what their commands act on.</summary>
public sealed record InboxList(
    InboxContext context, IInboxManager manager, InboxServices services, Action<GlobalMessageItemContext, bool, int> fillCurrentMessage)
{
    public List<IDataContext> items { get; } = [];
}
