using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Velmora.Game.Account.Progress;
using Velmora.Game.Core.Json;
using Velmora.Server.Accounts;
using StatusCode = Velmora.Game.Net.Transport.ClientServerAPICodes.StatusCode;

namespace Velmora.Server.Commands.Accounts;

/// <summary>What whole uploads and partial updates have in common.</summary>
internal static class ProgressReply
{
    /// <summary>Whether a request follows on the progress that the server holds.</summary>
    public static bool isCurrent(CommandRequest request, User user, Account account) =>
        request.number("timestamp") == account.stamp
        // The game was told to take the server's progress, and that reply gave it no stamp.
        || user.orderedStatus == (int)StatusCode.MANDATORY_UPDATE;

    /// <summary>Whether a game could play on with it. One that it couldn't would lock the player out on every device.</summary>
    public static bool isReadable(JObject progress)
    {
        try
        {
            return JsonMapper.read<PlayerData>(progress) is
            {
                currencies: not null, rooms.rooms: not null, settings: not null,
                preGameBoosters: not null, inGameBoosters: not null
            };
        }
        catch (JsonException)
        {
            return false;
        }
    }

    public static CommandReply store(CommandRequest request, Account account, string progress)
    {
        var stamp = request.accounts.storeProgress(account, progress, request.deviceId, request.now);
        return CommandReply.success(new JObject { ["userData"] = new JRaw(progress), ["timestamp"] = stamp });
    }
}
