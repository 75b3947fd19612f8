using Newtonsoft.Json.Linq;
using Velmora.Server.Accounts;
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
        request.accounts.setToldDay(user, user.dayAt(request.now));
        return new CommandReply(findStatus(user, account), data);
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
