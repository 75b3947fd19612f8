/*
 * Sets rewards_left to 0 in the player's rows, waiting purchases included, so that
 * PlayerGenerator.find, which wants more than 0, returns null.
 */
using Newtonsoft.Json.Linq;

namespace Velmora.Server.Events.Generator;

/// <summary>Takes a tester's generators away.</summary>
public sealed class DisableGenerator : ServerCommand
{
    public override bool isForTesters => true;

    public override CommandReply execute(CommandRequest request)
    {
        request.database.run("UPDATE generator SET rewards_left = 0 WHERE player_id = @0", request.playerId);
        return CommandReply.success(new JObject());
    }
}
