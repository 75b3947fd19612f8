namespace Velmora.Game.Net.Transport;

/// <summary>The server asks for the game's log.</summary>
public sealed class LogsRequestedCommand(string deviceId) : BaseServerCommand(name, deviceId)
{
    public const string name = "logsRequested";

    public sealed class Response : BaseResponse
    {
        public Data? data;

        public sealed class Data;
    }
}
