using Newtonsoft.Json.Linq;

namespace Velmora.Server.Commands.Accounts;

/// <summary>Makes a user for a device; one that is known already gets the same ids again.</summary>
public sealed class CreateUser : ServerCommand
{
    public override CommandReply execute(CommandRequest request)
    {
        var user = request.accounts.ensureUser(request.deviceId, request.now);
        return CommandReply.success(new JObject
        {
            ["userId"] = user.userId,
            ["shortUserId"] = user.shortUserId,
            ["cohort"] = user.cohort,
            ["beginnerEventsEnabled"] = user.hasBeginnerEvents,
        });
    }
}
