using Newtonsoft.Json.Linq;
using StatusCode = Velmora.Game.Net.Transport.ClientServerAPICodes.StatusCode;

namespace Velmora.Server.Commands.Accounts;

/// <summary>Gives the reward for a Facebook sign-in: once to each player, and once for each account there.</summary>
public sealed class ClaimSignInReward : ServerCommand
{
    public override CommandReply execute(CommandRequest request)
    {
        if (request.accounts.findUser(request.deviceId) is not { facebookId: { Length: > 0 } facebookId }
            || request.database.find("SELECT 1 AS found FROM sign_in_reward WHERE player_id = @0 OR external_id = @1",
                request.playerId, facebookId) != null)
            return new CommandReply(StatusCode.REWARD_IS_NOT_AVAILABLE);
        request.database.run("INSERT INTO sign_in_reward VALUES (@0, @1)", request.playerId, facebookId);
        return CommandReply.success(new JObject());
    }
}
