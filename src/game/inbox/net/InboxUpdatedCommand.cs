using Velmora.Game.Net.Transport;

namespace Velmora.Game.Inbox.Net;

/// <summary>The server says that there is a new message to fetch.</summary>
public sealed class InboxUpdatedCommand : BasePushCommand
{
    public const string name = "inboxUpdated";
}
