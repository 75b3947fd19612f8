using Velmora.Game.Net.Transport;

namespace Velmora.Game.Net.Screens;

/// <summary>Sends some lines of the game's log.</summary>
public sealed class SendLogsCommand(string deviceId, string log) : BaseServerCommand(name, deviceId)
{
    public const string name = "sendLogs";

    public readonly string log = log;
}
