using Newtonsoft.Json.Linq;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Account.Login;

/// <summary>Sends a part of the progress, already written as JSON.</summary>
public sealed class UpdateUserDataCommand(
    JRaw data, string deviceId, string appleId, string facebookId, int timestamp, bool forceUpdate)
    : BaseServerCommand(name, deviceId)
{
    public const string name = "updateUserData";

    public readonly string facebookId = facebookId;
    public readonly string appleId = appleId;
    public readonly JRaw userData = data;
    public readonly int timestamp = timestamp;
    public readonly bool forceUpdate = forceUpdate;

    /// <summary>By this name the progress knows later that it was taken.</summary>
    public string? uploadId;

    public sealed class Response : BaseResponse
    {
        public UploadedProgress? data;
    }
}
