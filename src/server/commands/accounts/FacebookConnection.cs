using Velmora.Server.Accounts;

namespace Velmora.Server.Commands.Accounts;

public sealed class FacebookConnection() : LinkCommand(LinkProvider.facebook);
