/*
 * Overwrites advertising_id in the user row of the request's device; where there is no such row,
 * nothing is written and the reply is still a success.
 */
namespace Velmora.Server.Commands.Devices;

/// <summary>Remembers a device's advertising id.</summary>
public sealed class UpdateGoogleAdvertisingId : ServerCommand
{
    public override int longestRequest => LONGEST_WITH_ID;

    public override CommandReply execute(CommandRequest request)
    {
        request.database.run(
            "UPDATE user SET advertising_id = @1 WHERE device_id = @0", request.deviceId, request.text("googleAdvertisingId"));
        return CommandReply.success();
    }
}
