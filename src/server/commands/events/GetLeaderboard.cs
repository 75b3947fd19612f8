/*
 * Builds a leaderboard of neighbours whose scores follow from their place alone, and appends the
 * player with 0 points and an empty name, to be told by the device id.
 */
using Newtonsoft.Json.Linq;
using Velmora.Server.Neighbours;

namespace Velmora.Server.Commands.Events;

/// <summary>A leaderboard of a hundred neighbours and the player.</summary>
public sealed class GetLeaderboard : ServerCommand
{
    private const int RIVALS = 100;

    public override CommandReply execute(CommandRequest request)
    {
        // The first rival (i = 0) has 300 points and each next one 3 fewer, down to 3 at i = 99,
        // so the player's 0 comes last without any sorting.
        var entries = Neighbourhood.pick(0, RIVALS).Select(new People(request).introduce)
            .Select(static (one, i) => describe(one.name, (RIVALS - i) * 3, one.id, one.avatarId));
        return CommandReply.success(new JObject
        {
            ["id"] = 0,
            ["leaderboard"] = new JArray(entries.Append(describe("", 0, request.deviceId, 0))),
        });
    }

    private static JObject describe(string name, int score, string deviceId, int avatarId) =>
        new() { ["name"] = name, ["score"] = score, ["deviceId"] = deviceId, ["avatarId"] = avatarId };
}
