using Velmora.Server.Accounts;

namespace Velmora.Server.Commands.Accounts;

public sealed class AppleConnection() : LinkCommand(LinkProvider.apple);
