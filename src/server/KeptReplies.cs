using Newtonsoft.Json.Linq;
using Velmora.Game.Core.Json;
using Velmora.Game.Core.Time;
using StatusCode = Velmora.Game.Net.Transport.ClientServerAPICodes.StatusCode;

namespace Velmora.Server;

/// <summary>Lets a command with a key do its work once: its repetitions get the reply that was kept with the work.</summary>
internal static class KeptReplies
{
    private const int LONGEST_KEY = 100;
    private const int SECONDS_KEPT = 30 * TimeUtils.SECONDS_IN_A_DAY;

    /// <summary>In characters. Whatever pays has a shorter reply; of a longer one is kept only that the command was carried out.</summary>
    private const int LONGEST_REPLY = 2000;

    /// <summary>So many are forgotten with each new one: the store gets no larger, and nobody waits until it is tidied up.</summary>
    private const int FORGOTTEN_AT_ONCE = 10;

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

        // A number that is known only when it runs would have it planned anew each time.
        request.database.run(
            $"DELETE FROM kept_reply WHERE id IN (SELECT id FROM kept_reply WHERE at < @0 ORDER BY at LIMIT {FORGOTTEN_AT_ONCE})", getOldest(request));
        if (request.database.find("SELECT data FROM kept_reply WHERE player_id = @0 AND command_key = @1 AND command = @2",
            request.playerId, request.commandKey, name) is { } kept)
            return command.saysHowThingsStand ? command.execute(request.asQuestion()) : answer(kept.text("data"));
        var reply = command.execute(request);
        if (reply.status != StatusCode.SUCCESS)
            return reply;
        var data = command.saysHowThingsStand || reply.data == null ? null : JsonMapper.write(reply.data);
        request.database.run("INSERT INTO kept_reply (player_id, command_key, command, at, data) VALUES (@0, @1, @2, @3, @4)",
            // A sign-in has perhaps made another player of the sender.
            request.accounts.findPlayer(request.deviceId), request.commandKey, name, request.now, data?.Length > LONGEST_REPLY ? null : data);
        return data == null ? reply : answer(data);
    }

    private static CommandReply answer(string? data) => CommandReply.success(data == null ? null : new JRaw(data));
}
