/*
 * Names the maintenance command and shapes its reply, where data and message may be null and an
 * absent isActive reads as false.
 */
namespace Velmora.Game.Net.Transport;

/// <summary>The server begins or ends its maintenance.</summary>
public sealed class MaintenanceStatusChanged(string deviceId) : BaseServerCommand(name, deviceId)
{
    public const string name = "maintenance";

    public sealed class Response : BaseResponse
    {
        public Data? data;

        public sealed class Data
        {
            public bool isActive;
            public string? message;
        }
    }
}
