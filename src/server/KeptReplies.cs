using Newtonsoft.Json.Linq;
using Velmora.Game.Core.Json;
using StatusCode = Velmora.Game.Net.Transport.ClientServerAPICodes.StatusCode;

namespace Velmora.Server;

/// <summary>Lets a command with a key do its work once: its repetitions get the reply that was kept with the work.</summary>
internal static class KeptReplies
{
    private const int LONGEST_KEY = 100;
    private const int SECONDS_KEPT = 30 * 24 * 60 * 60;

    /// <summary>
    /// What is older is forgotten. Inside a game nothing is: a device's clock may be wrong, and whoever asks again for a prize, whose
    /// reply they never heard, would be refused.
    /// </summary>
    public static int getOldest(CommandRequest request) => request.server.options.isInsideGame ? 0 : request.now - SECONDS_KEPT;

    /// <summary>To be called inside the command's transaction. A refusal is not kept, so that a later attempt may succeed.</summary>
    public static CommandReply executeOnce(string name, ServerCommand command, CommandRequest request)
    {
        if (request.commandKey == "")
            return command.execute(request);
        if (request.commandKey.Length > LONGEST_KEY)
            return new CommandReply(StatusCode.INVALID_DATA);

        request.database.run("DELETE FROM kept_reply WHERE at < @0", getOldest(request));
        if (find(name, request) is { } kept)
            return kept;
        var reply = command.execute(request);
        if (reply.status != StatusCode.SUCCESS)
            return reply;
        var data = reply.data == null ? null : JsonMapper.write(reply.data);
        request.database.run("INSERT INTO kept_reply (command_key, command, player_id, at, data) VALUES (@0, @1, @2, @3, @4)",
            // A sign-in has perhaps made another player of the sender.
            request.commandKey, name, request.accounts.findPlayer(request.deviceId), request.now, data);
        return answer(data);
    }

    private static CommandReply? find(string name, CommandRequest request) =>
        request.database.find("SELECT data FROM kept_reply WHERE command_key = @0 AND command = @1 AND player_id = @2", request.commandKey,
            name, request.playerId) is { } row
            ? answer(row.text("data"))
            : null;

    private static CommandReply answer(string? data) => CommandReply.success(data == null ? null : new JRaw(data));
}
