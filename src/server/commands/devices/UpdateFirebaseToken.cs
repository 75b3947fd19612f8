/*
 * Overwrites push_token in the user row of the request's device; where there is no such row,
 * nothing is written and the reply is still a success.
 */
namespace Velmora.Server.Commands.Devices;

/// <summary>Remembers where notifications for a device go.</summary>
public sealed class UpdateFirebaseToken : ServerCommand
{
    public override int longestRequest => LONGEST_WITH_ID;

    public override CommandReply execute(CommandRequest request)
    {
        request.database.run("UPDATE user SET push_token = @1 WHERE device_id = @0", request.deviceId, request.text("token"));
        return CommandReply.success();
    }
}
