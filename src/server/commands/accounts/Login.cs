using Newtonsoft.Json.Linq;
using StatusCode = Velmora.Game.Net.Transport.ClientServerAPICodes.StatusCode;

namespace Velmora.Server.Commands.Accounts;

/// <summary>Signs a tester in.</summary>
public sealed class Login : ServerCommand
{
    public override CommandReply execute(CommandRequest request) =>
        request.server.signIn(request.text("login"), request.text("pass")) is { } token
            ? CommandReply.success(new JObject { ["token"] = token })
            : new CommandReply(StatusCode.PERMISSION_DENIED);
}
