using Newtonsoft.Json.Linq;
using Velmora.Server.Accounts;
using StatusCode = Velmora.Game.Net.Transport.ClientServerAPICodes.StatusCode;

namespace Velmora.Server.Commands.Accounts;

/// <summary>
/// Signs a device out of an outside account. Without another sign-in, it leaves those with which it shared the progress, and
/// takes a copy along.
/// </summary>
public abstract class UnlinkCommand(LinkProvider provider) : ServerCommand
{
    public override CommandReply execute(CommandRequest request)
    {
        if (request.accounts.findUser(request.deviceId) is not { } user)
            return new CommandReply(StatusCode.USER_NOT_FOUND);
        request.accounts.signIn(user, provider, null);
        if (!request.accounts.findUser(user.deviceId)!.isSignedIn && request.accounts.findUsers(user.accountId).Count() > 1)
            new PlayerUnion(request).leave(user);
        return CommandReply.success(new JObject { ["deviceId"] = user.deviceId });
    }
}
