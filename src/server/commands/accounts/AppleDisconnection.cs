using Velmora.Server.Accounts;

namespace Velmora.Server.Commands.Accounts;

public sealed class AppleDisconnection() : UnlinkCommand(LinkProvider.apple);
