using Velmora.Server.Accounts;

namespace Velmora.Server.Commands.Accounts;

public sealed class FacebookDisconnection() : UnlinkCommand(LinkProvider.facebook);
