using Newtonsoft.Json.Linq;
using Velmora.Server.Accounts;
using StatusCode = Velmora.Game.Net.Transport.ClientServerAPICodes.StatusCode;

namespace Velmora.Server.Commands.Accounts;

/// <summary>Unlinks an outside account. Where several devices share it, this one leaves with a copy of the progress.</summary>
public abstract class UnlinkCommand(LinkProvider provider) : ServerCommand
{
    public override CommandReply execute(CommandRequest request)
    {
        if (request.accounts.findUser(request.deviceId) is not { } user)
            return new CommandReply(StatusCode.USER_NOT_FOUND);
        if (request.accounts.findUsers(user.accountId).Count() > 1)
            request.accounts.leave(user);
        else
            request.accounts.link(user.accountId, provider, null);
        return CommandReply.success(new JObject { ["deviceId"] = user.deviceId });
    }
}
