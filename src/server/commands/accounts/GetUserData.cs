using Newtonsoft.Json.Linq;
using Velmora.Game.Core.Json;
using Velmora.Server.Accounts;
using Velmora.Server.Clubs;
using StatusCode = Velmora.Game.Net.Transport.ClientServerAPICodes.StatusCode;

namespace Velmora.Server.Commands.Accounts;

/// <summary>Says who plays on a device and what the server holds of the progress.</summary>
public sealed class GetUserData : ServerCommand
{
    public override CommandReply execute(CommandRequest request)
    {
        if (request.accounts.findUser(request.deviceId) is not { } user)
            return new CommandReply(StatusCode.USER_NOT_FOUND, describeServer(request));

        var account = request.accounts.findAccount(user.accountId);
        var data = describeServer(request);
        data["userData"] = account.progress == null ? null : new JRaw(account.progress);
        // A device id lets its holder in, and the game only asks whether it is its own.
        data["lastDeviceId"] = account.lastDevice == null || account.lastDevice == request.deviceId ? account.lastDevice : "another device";
        data["facebookId"] = user.facebookId;
        data["appleId"] = user.appleId;
        data["magicUser"] = account.isTester || request.server.options.testerDevices.Contains(request.deviceId);
        data["rtba"] = account.rtba;
        data["logs"] = user.logs;
        data["timestamp"] = account.stamp;
        data["userId"] = user.userId;
        data["shortUserId"] = user.shortUserId;
        data["cohort"] = user.cohort;
        data["fcd"] = user.dayAt(request.now);
        data["beginnerEventsEnabled"] = user.hasBeginnerEvents;
        data["unpaid"] = new JArray(new GiftLedger(request).listInherited());
        if (account.progress != null && request.data["origin"] is JObject origin)
            describeCommon(data, request, account, origin);
        request.accounts.setToldDay(user, user.dayAt(request.now));
        return new CommandReply(findStatus(user, account), data);
    }

    /// <summary>Helps a game to merge its progress with the server's. An older one can't, and sends no origin.</summary>
    private static void describeCommon(JObject data, CommandRequest request, Account account, JObject origin)
    {
        var named = new CommandRequest(request.server, request.deviceId, origin, null);
        // Stamps of another server mean nothing here.
        if (named.text("serverId") is { Length: > 0 } serverId && serverId != request.server.id)
            return;
        var (stamp, uploads) = (named.number("timestamp"), (origin["uploads"] as JArray ?? []).Select(static name => name.ToString()).ToList());
        if (stamp == account.stamp)
            return;
        if (request.accounts.findUnheard(account, request.deviceId, stamp, uploads) is { } unheard)
            data["common"] = new JObject { ["userData"] = new JRaw(unheard.progress), ["timestamp"] = unheard.stamp };
        else
        {
            data["isForgotten"] = request.accounts.isForgotten(account, stamp);
            if (request.accounts.findTaken(account, request.deviceId) is { } taken && taken.stamp > stamp)
                data["unsavedUploadTime"] = JsonMapper.parse(taken.progress)["uploadDataTime"];
        }
        request.accounts.noteGiven(account, request.deviceId);
    }

    private static StatusCode findStatus(User user, Account account) =>
        user.orderedStatus is { } ordered ? (StatusCode)ordered
        : account.progress == null ? StatusCode.DATA_NOT_FOUND
        : StatusCode.SUCCESS;

    private static JObject describeServer(CommandRequest request)
    {
        var options = request.server.options;
        return new JObject
        {
            ["serverId"] = request.server.id,
            // The key is spelled so.
            ["appllicationUpdate"] = options.minimumVersion != null
                && Version.TryParse(request.text("appVersion"), out var version) && version < options.minimumVersion,
            ["releaseNotes"] = JObject.FromObject(options.releaseNotes),
        };
    }
}
