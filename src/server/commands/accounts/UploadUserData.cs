using Newtonsoft.Json.Linq;
using Velmora.Game.Core.Json;
using Velmora.Server.Accounts;
using StatusCode = Velmora.Game.Net.Transport.ClientServerAPICodes.StatusCode;

namespace Velmora.Server.Commands.Accounts;

/// <summary>
/// Takes over a whole progress: one that follows on what the server holds, or any that is forced and doesn't say what it may
/// replace. A forced one can also bring its device to the account whose Facebook or Apple id it was refused before.
/// </summary>
public sealed class UploadUserData : ServerCommand
{
    public override int longestRequest => ProgressReply.LONGEST;

    public override CommandRequest? prepare(CommandRequest request) =>
        request.data["userData"] is JObject progress && ProgressReply.isReadable(progress)
            ? request with { progress = JsonMapper.write(progress) }
            : null;

    public override CommandReply execute(CommandRequest request)
    {
        if (request.accounts.findUser(request.deviceId) is not { } user)
            return new CommandReply(StatusCode.USER_NOT_FOUND);

        var isForced = request.flag("forceUpdate");
        var link = isForced ? findWantedLink(request, user) : null;
        // Whoever held it may have signed out meanwhile.
        var holder = link is { } wanted ? request.accounts.findAccount(wanted.provider, wanted.externalId) : null;
        var account = holder ?? request.accounts.findAccount(user.accountId);
        if ((!isForced || request.flag("isOnlyOverTimestamp")) && !ProgressReply.isCurrent(request, user, account))
            return new CommandReply(StatusCode.ACCOUNTS_CONFLICT);

        if (link is { } taken)
            join(request, user, account, taken.provider, taken.externalId);
        if (user.orderedStatus == (int)StatusCode.MANDATORY_UPDATE || isForced)
            request.accounts.orderStatus(user.deviceId, null);
        return ProgressReply.store(request, account, request.progress!);
    }

    private static (LinkProvider provider, string externalId)? findWantedLink(CommandRequest request, User user)
    {
        foreach (var provider in Enum.GetValues<LinkProvider>())
            if (request.text(provider + "Id") is { Length: > 0 } externalId
                && request.accounts.hasPendingLink(user.deviceId, provider, externalId))
                return (provider, externalId);
        return null;
    }

    private static void join(CommandRequest request, User user, Account account, LinkProvider provider, string externalId)
    {
        if (account.id != user.accountId)
            new PlayerUnion(request).join(user, account, (JObject)request.data["userData"]!);
        request.accounts.signIn(user, provider, externalId);
        request.accounts.clearPendingLinks(user.deviceId);
    }
}
