using Newtonsoft.Json.Linq;

namespace Velmora.Server.Commands.Devices;

/// <summary>Keeps the newest log lines of a game, as the plain text that they are.</summary>
public sealed class SendLogs : ServerCommand
{
    private const int KEPT_CHUNKS = 1000;
    private const int LONGEST_CHUNK = 32_000;

    /// <summary>Only the beginning of what is too long is looked at.</summary>
    public override int longestRequest => GameServer.MAX_REQUEST_LENGTH;

    public override CommandReply execute(CommandRequest request)
    {
        var lines = request.text("log");
        request.database.run("INSERT INTO client_log (device_id, at, lines) VALUES (@0, @1, @2)",
            request.deviceId, request.now, lines[..Math.Min(lines.Length, LONGEST_CHUNK)]);
        request.database.run("""
            DELETE FROM client_log WHERE device_id = @0 AND id <=
              (SELECT id FROM client_log WHERE device_id = @0 ORDER BY id DESC LIMIT 1 OFFSET @1)
            """, request.deviceId, KEPT_CHUNKS);
        return CommandReply.success(new JObject());
    }
}
