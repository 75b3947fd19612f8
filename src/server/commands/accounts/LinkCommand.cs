using Newtonsoft.Json.Linq;
using Velmora.Server.Accounts;
using StatusCode = Velmora.Game.Net.Transport.ClientServerAPICodes.StatusCode;

namespace Velmora.Server.Commands.Accounts;

/// <summary>Links an outside account with the player's; one that another player holds is answered with that one's progress.</summary>
public abstract class LinkCommand(LinkProvider provider) : ServerCommand
{
    public override int longestRequest => LONGEST_WITH_ID;

    public override CommandReply execute(CommandRequest request)
    {
        if (request.accounts.findUser(request.deviceId) is not { } user)
            return new CommandReply(StatusCode.USER_NOT_FOUND);
        var externalId = request.text(provider + "Id");
        if (externalId == "")
            return new CommandReply(StatusCode.INVALID_DATA);

        var holder = request.accounts.findAccount(provider, externalId);
        if (holder != null && holder.id != user.accountId)
        {
            request.accounts.setPendingLink(user.deviceId, provider, externalId);
            return new CommandReply(StatusCode.ACCOUNTS_CONFLICT, describe(user, holder, externalId));
        }
        request.accounts.signIn(user, provider, externalId);
        return CommandReply.success(describe(user, request.accounts.findAccount(user.accountId), externalId));
    }

    private JObject describe(User user, Account account, string externalId) => new()
    {
        ["deviceId"] = user.deviceId,
        [provider + "Id"] = externalId,
        ["userData"] = account.progress == null ? null : new JRaw(account.progress),
        ["timestamp"] = account.stamp,
    };
}
