using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Velmora.Game.Core.Json;
using Velmora.Server;

namespace Velmora.Host;

/// <summary>A message to all games as a tester types it: its name and, after a space, its members as JSON.</summary>
public static class PushLine
{
    /// <summary>False for what can't be sent; the console then says why.</summary>
    public static bool send(GameServer server, string line)
    {
        var parts = line.Split(' ', 2);
        try
        {
            server.push(parts[0], parts.Length > 1 ? JsonMapper.read<JObject>(parts[1]) : null);
            return true;
        }
        catch (JsonException error)
        {
            Console.Error.WriteLine($"That can't be sent: {error.Message}");
            return false;
        }
    }
}
