using Newtonsoft.Json.Linq;
using StatusCode = Velmora.Game.Net.Transport.ClientServerAPICodes.StatusCode;

namespace Velmora.Server.Commands.Accounts;

/// <summary>Names every user of the account, this one included.</summary>
public sealed class GetLinkedUsers : ServerCommand
{
    public override CommandReply execute(CommandRequest request)
    {
        if (request.accounts.findUser(request.deviceId) is not { } user)
            return new CommandReply(StatusCode.USER_NOT_FOUND);
        var users = request.accounts.findUsers(user.accountId).ToList();
        return CommandReply.success(new JObject
        {
            ["userIds"] = new JArray(users.Select(one => one.userId)),
            ["shortUserIds"] = new JArray(users.Select(one => one.shortUserId)),
        });
    }
}
