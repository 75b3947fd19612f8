using Newtonsoft.Json.Linq;
using Velmora.Game.Core.Json;
using Velmora.Server.Accounts;
using StatusCode = Velmora.Game.Net.Transport.ClientServerAPICodes.StatusCode;

namespace Velmora.Server.Commands.Accounts;

/// <summary>
/// Takes over a whole progress: one that follows on what the server holds, or any that is forced. A forced one can also
/// bring its device to the account whose Facebook or Apple id it was refused before.
/// </summary>
public sealed class UploadUserData : ServerCommand
{
    public override CommandReply execute(CommandRequest request)
    {
        if (request.accounts.findUser(request.deviceId) is not { } user)
            return new CommandReply(StatusCode.USER_NOT_FOUND);
        if (request.data["userData"] is not JObject progress || !ProgressReply.isReadable(progress))
            return new CommandReply(StatusCode.INVALID_DATA);

        var isForced = request.flag("forceUpdate");
        var account = isForced ? findAccountToJoin(request, user) : request.accounts.findAccount(user.accountId);
        if (!isForced && !ProgressReply.isCurrent(request, user, account))
            return new CommandReply(StatusCode.ACCOUNTS_CONFLICT);

        if (user.orderedStatus == (int)StatusCode.MANDATORY_UPDATE || isForced)
            request.accounts.orderStatus(user.deviceId, null);
        return ProgressReply.store(request, account, JsonMapper.write(progress));
    }

    private static Account findAccountToJoin(CommandRequest request, User user)
    {
        foreach (var provider in Enum.GetValues<LinkProvider>())
        {
            var externalId = request.text(provider + "Id");
            if (externalId == "" || !request.accounts.hasPendingLink(user.deviceId, provider, externalId))
                continue;
            // Whoever held it may have signed out meanwhile.
            var holder = request.accounts.findAccount(provider, externalId);
            if (holder != null && holder.id != user.accountId)
                request.accounts.join(user, holder.id);
            request.accounts.signIn(user, provider, externalId);
            request.accounts.clearPendingLinks(user.deviceId);
            return holder ?? request.accounts.findAccount(user.accountId);
        }
        return request.accounts.findAccount(user.accountId);
    }
}
