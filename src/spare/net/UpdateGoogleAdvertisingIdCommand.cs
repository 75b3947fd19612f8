using Velmora.Game.Net.Transport;

namespace Velmora.Spare.Net;

/// <summary>Tells the server this device's advertising id. The game never sends it, as a desktop has none.</summary>
public sealed class UpdateGoogleAdvertisingIdCommand(string deviceId, string? googleAdvertisingId)
    : BaseServerCommand(name, deviceId)
{
    public const string name = "updateGoogleAdvertisingId";

    public readonly string? googleAdvertisingId = googleAdvertisingId;

    public sealed class Response : BaseResponse;
}
