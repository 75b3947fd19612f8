namespace Velmora.Game.Net.Transport;

public partial class SocketCommandSender
{
    /// <summary>A signed request as it goes over the socket.</summary>
    public sealed class CommandRequest(BaseServerCommand command, string s, int t, string commandName, string uniqueCommandId)
    {
        public readonly BaseServerCommand data = command;
        public readonly string s = s;
        public readonly int t = t;
        public readonly string c = commandName;
        public readonly string u = uniqueCommandId;
    }
}
